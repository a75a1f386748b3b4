import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { explain } from '@/lib/failures';
import { chatClient, ChatError } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useAppEvent } from '@/platform/eventBus';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, appStore } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { sayPartnerLeft } from './sayPartnerLeft';
import { ChatRoom } from './state/ChatRoom';
import { useIsInFront } from './useIsInFront';

const { errors } = strings;

/** While the screen is in front, its conversation is the one that pushes and the block page ask for. */
function usePublished(channel: GroupChannel | null): void {
  useFocusEffect(
    useCallback(() => {
      if (channel) void actions().setCurrentChatChannel(channel);
    }, [channel]),
  );
  const url = channel?.url;
  useEffect(
    () => () => {
      const { currentChannel } = appStore().getState().chat;
      if (url && currentChannel && currentChannel.url === url) {
        void actions().setCurrentChatChannel(null);
      }
    },
    [url],
  );
}

/** The conversation of one chat screen, and who the other member is. */
export function useChatRoom(wanted: ConstructorParameters<typeof ChatRoom>[0], leave: () => void) {
  const [room] = useState(() => new ChatRoom(wanted));
  const state = useSyncExternalStore(room.subscribe, room.getState);
  usePublished(state.channel);

  const isInFront = useIsInFront();
  const sayLeft = useEffectEvent(() => sayPartnerLeft(state.partner?.displayName ?? '', leave));
  useEffect(() => {
    if (state.hasLeft && isInFront) sayLeft();
  }, [state.hasLeft, isInFront]);

  const open = async () => {
    try {
      await room.open();
    } catch (failure) {
      QVErrorTracker.notify(failure);
      if (room.getState().isDeleted) {
        void QVAlerts.showAlert(errors.wereBummedToo, errors.deletedAccount, leave);
        return;
      }
      const title = failure instanceof ChatError ? errors.invalidChat : errors.bummer;
      // Behind the alert it may have loaded by itself.
      const status = () => room.getState().status;
      const again = () => status() === 'failed' && void open();
      const giveUp = () => status() !== 'ready' && leave();
      QVAlerts.showAlertWithRetry(title, explain(failure), again, giveUp);
    }
  };
  const enter = useEffectEvent(() => void open());
  useEffect(() => {
    room.enter();
    enter();
    const end = chatClient().listen({
      onChannelChanged(channel) {
        room.changeChannel(channel);
        room.refresh();
      },
    });
    return () => {
      room.leave();
      end();
    };
  }, [room]);
  useAppEvent('SENDBIRD_RECONNECT_SUCCEEDED', () => {
    if (state.status !== 'failed') room.catchUp(); // the failed page tries again by itself
  });

  return { room, ...state, retry: () => void open() };
}
