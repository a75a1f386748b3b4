/*
 * Connects a chat screen to a `ChatRoom`, which holds the state. Mounting enters the room, opens
 * it and listens for channel changes; unmounting leaves it and stops listening. If opening fails,
 * an alert offers to try again or close the screen, unless the partner is gone. The caller gets
 * the room, its current state and a `retry` function that opens it again.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { explainFailure } from '@/lib/failures';
import { chatClient, ChatError } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useAppEvent } from '@/platform/eventBus';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, appStore } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { showPartnerLeftAlert } from './showPartnerLeftAlert';
import { ChatRoom } from './state/ChatRoom';
import { useIsInFront } from './useIsInFront';

const { errors } = strings;

/**
 * Stores this screen's conversation as the current one, and again after returning from another chat. Push notifications and
 * blocking depend on it.
 */
function useCurrentChannel(channel: GroupChannel | null): void {
  // `useCallback` keeps this from running on every render. It runs on focus, and when `channel`
  // changes while focused.
  useFocusEffect(
    useCallback(() => {
      if (channel) void actions().setCurrentChatChannel(channel);
    }, [channel]),
  );
  const url = channel?.url;
  // Depends on the url rather than the channel, so a new object for the same channel doesn't clear
  // the current one.
  useEffect(
    () => () => {
      // Clears only its own entry: if chat B was opened on top of A, unmounting A leaves B stored.
      const { currentChannel } = appStore().getState().chat;
      if (url && currentChannel && currentChannel.url === url) {
        void actions().setCurrentChatChannel(null);
      }
    },
    [url],
  );
}

/** Loads the conversation of a chat screen and the other member's profile, and keeps both up to date. */
export function useChatRoom(
  target: ConstructorParameters<typeof ChatRoom>[0],
  closeScreen: () => void,
) {
  // Created once per mount; a `target` passed later is ignored.
  const [room] = useState(() => new ChatRoom(target));
  const state = useSyncExternalStore(room.subscribe, room.getState);
  useCurrentChannel(state.channel);

  const isInFront = useIsInFront();
  const showLeftAlert = useEffectEvent(() =>
    showPartnerLeftAlert(state.partner?.displayName ?? '', closeScreen),
  );
  // Waits for the screen to be in front: if the partner leaves while the app is in the background,
  // the alert appears on return.
  useEffect(() => {
    if (state.hasPartnerLeftWhileOpen && isInFront) showLeftAlert();
  }, [state.hasPartnerLeftWhileOpen, isInFront]);

  const open = async () => {
    try {
      await room.open();
    } catch (failure) {
      QVErrorTracker.notify(failure);
      // Read from the room because `state` belongs to the render that started this call and may be
      // outdated after the wait.
      if (room.getState().isPartnerGone) {
        void QVAlerts.showAlert(errors.wereBummedToo, errors.deletedAccount, closeScreen);
        return;
      }
      const title = failure instanceof ChatError ? errors.invalidChat : errors.bummer;
      // The chat may have loaded while the alert was open.
      const status = () => room.getState().status;
      // Both handlers check the status when tapped: trying again needs `failed`, and closing is
      // skipped once the room is `ready`.
      const retry = () => status() === 'failed' && void open();
      const giveUp = () => status() !== 'ready' && closeScreen();
      QVAlerts.showAlertWithRetry(title, explainFailure(failure), retry, giveUp);
    }
  };
  const openRoom = useEffectEvent(() => void open());
  useEffect(() => {
    room.enter();
    openRoom();
    const stopListening = chatClient().listen({
      onChannelChanged(channel) {
        room.updateChannel(channel);
        room.refresh();
      },
    });
    return () => {
      room.leave();
      stopListening();
    };
  }, [room]);
  useAppEvent('SENDBIRD_RECONNECT_SUCCEEDED', () => {
    if (state.status !== 'failed') room.refreshAfterReconnect(); // `FailedPage` retries by itself
  });

  return { room, ...state, retry: () => void open() };
}
