import { useEffect, useEffectEvent } from 'react';

/** Where a link, a push or a button wants to go: `link` is a target of `appEvents`, or a path below one. */
export type AppEvent = { link?: string; [detail: string]: unknown };

/** What travels with an event that carries something; all others carry nothing. */
type Payloads = {
  APP_EVENT: [event: AppEvent];
  EVENT_UPDATE_TAB_BAR_UNREAD_COUNT: [count: number];
  EVENT_UPDATE_NAV_BAR_BUTTON: [disabled: boolean, button: string];
  EVENT_UPDATE_NAV_BAR_BUTTON_UNREAD_COUNT: [count: number];
  EVENT_UPDATE_PODCAST_PLAYER_BUTTON: [playing: boolean, podcast: object | null];
  /** The composer has closed: whoever wrote the post wants to see it. */
  POST_PUBLISHED: [groupId: string];
  GROUP_DELETED_ACTIIVITY_LISTENER: [deleted: { activity: { id: string; feedId?: string } }];
};
type SilentEvent =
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

type BusEvents = Payloads & Record<SilentEvent, []>;
type BusEvent = keyof BusEvents;
type Listener<E extends BusEvent> = (...values: BusEvents[E]) => void;

const listeners = new Map<BusEvent, Set<Listener<never>>>();

/** The app-wide bus. Its event names stand in `constants`, each its own value. */
export const notificationEventBus = {
  on<E extends BusEvent>(event: E, listener: Listener<E>): void {
    const known = listeners.get(event) ?? new Set();
    listeners.set(event, known.add(listener));
  },
  /** Without a listener, all listeners of the event go. */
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

/** Listens while the component is there. The handler sees the state of the moment the event arrives. */
export function useAppEvent<E extends BusEvent>(event: E, handler: Listener<E>): void {
  const onEvent = useEffectEvent(handler);
  useEffect(() => {
    const listener: Listener<E> = (...values) => onEvent(...values);
    notificationEventBus.on(event, listener);
    return () => notificationEventBus.off(event, listener);
  }, [event]);
}
