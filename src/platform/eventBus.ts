import { useEffect, useEffectEvent } from 'react';

/** Target of a link, push notification or button. `link` is one of `appEvents`, or a path below one. */
export type AppEvent = { link?: string; [detail: string]: unknown };

/** Arguments of the events that have any. */
type Payloads = {
  APP_EVENT: [event: AppEvent];
  EVENT_UPDATE_TAB_BAR_UNREAD_COUNT: [count: number];
  EVENT_UPDATE_NAV_BAR_BUTTON: [disabled: boolean, button: string];
  EVENT_UPDATE_NAV_BAR_BUTTON_UNREAD_COUNT: [count: number];
  EVENT_UPDATE_PODCAST_PLAYER_BUTTON: [playing: boolean, podcast: object | null];
  /** Emitted when the composer closes after publishing, so that the new post is shown. */
  POST_PUBLISHED: [groupId: string];
  GROUP_DELETED_ACTIIVITY_LISTENER: [deleted: { activity: { id: string; feedId?: string } }];
};
type EventWithoutPayload =
  | 'APP_MOVED_TO_FOREGROUND'
  | 'APP_MOVED_TO_BACKGROUND'
  | 'HOME_FEED_SHOWN'
  | 'REDUX_STORE_RESTORED'
  | 'SENDBIRD_RECONNECT_SUCCEEDED'
  | 'EVENT_REFRESH_MESSAGES_LIST'
  | 'EVENT_SHOW_PODCAST_PLAYER_BUTTON'
  | 'SHOW_HINTS_PROFILE_BUTTON'
  | 'EVENT_PROFILE_SCREEN_SCROLL_TO_TOP'
  | 'EVENT_EDIT_PROFILE_SCROLL_TO_YEAR_DIAGNOSED'
  | 'EVENT_EDIT_PROFILE_SCROLL_TO_DISEASE_TYPE'
  | 'EVENT_EDIT_PROFILE_SCROLL_TO_END'
  | 'EVENT_SETTINGS_SCROLL_TO_END'
  | 'EVENT_SETTINGS_NAVIGATE_TO_PRIVACY'
  | 'EVENT_SETTINGS_NAVIGATE_TO_TERMS'
  | 'EVENT_HIDE_TODAYS_MATCH_LB';

type BusEvents = Payloads & Record<EventWithoutPayload, []>;
type BusEvent = keyof BusEvents;
type Listener<E extends BusEvent> = (...values: BusEvents[E]) => void;

const listeners = new Map<BusEvent, Set<Listener<never>>>();

/** App-wide event bus. Some event names are also in `constants`, with the same value. */
export const notificationEventBus = {
  on<E extends BusEvent>(event: E, listener: Listener<E>): void {
    const eventListeners = listeners.get(event) ?? new Set();
    listeners.set(event, eventListeners.add(listener));
  },
  /** Without a listener, removes all listeners of the event. */
  off<E extends BusEvent>(event: E, listener?: Listener<E>): void {
    if (listener) listeners.get(event)?.delete(listener);
    else listeners.delete(event);
  },
  trigger<E extends BusEvent>(event: E, ...values: BusEvents[E]): void {
    for (const listener of [...(listeners.get(event) ?? [])]) {
      (listener as Listener<E>)(...values);
    }
  },
};

/** Listens to an event while mounted. The handler always sees the latest props and state. */
export function useAppEvent<E extends BusEvent>(event: E, handler: Listener<E>): void {
  const onEvent = useEffectEvent(handler);
  useEffect(() => {
    const listener: Listener<E> = (...values) => onEvent(...values);
    notificationEventBus.on(event, listener);
    return () => notificationEventBus.off(event, listener);
  }, [event]);
}
