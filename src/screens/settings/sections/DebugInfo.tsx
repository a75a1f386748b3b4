/*
 * Collects identifiers, push details and chat state, and lists them as selectable text. The user
 * data and tokens from the store follow it by themselves. The chat client isn't observed, so its
 * two values are copied into state on mount, on return to the foreground and after a chat
 * reconnect.
 */
import dayjs from 'dayjs';
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { QVText } from '@/components/QVText';
import { chatClient } from '@/platform/chat';
import { useAppEvent } from '@/platform/eventBus';
import { push } from '@/platform/push';
import { createStyles } from '@/resources/createStyles';
import { buildNumber, isIOS, version } from '@/resources/device';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useAppSelector } from '@/store';

/**
 * The client has no such time before its first connection, and the row then stays empty instead of
 * showing a made-up date.
 */
const getLastConnected = () => {
  const { lastConnectedAt } = chatClient();
  return lastConnectedAt ? dayjs(lastConnectedAt).format() : '';
};

/** Returns which chat messages cause a push notification, or "" while no user is connected to the chat. */
const getPushTrigger = async () => (chatClient().currentUser ? chatClient().getPushTrigger() : '');

/** Technical details for bug reports from phones. The values can be copied. */
export function DebugInfo() {
  const styles = useStyles();
  const { oauthId, deviceToken, deviceUuid } = useAppSelector(({ user }) => user);
  const [apnsToken, setApnsToken] = useState('');
  // The function itself is passed, not its result, so React calls it for the first render only.
  const [lastConnected, setLastConnected] = useState(getLastConnected);
  const [pushTrigger, setPushTrigger] = useState('');
  // The connection time is read at once, whereas the push trigger arrives later. If that request
  // fails, the row keeps its former value.
  const refresh = () => {
    setLastConnected(getLastConnected());
    getPushTrigger().then(setPushTrigger, (failure: unknown) => QVErrorTracker.notify(failure));
  };
  // An effect event lets the mount effect call `refresh` without listing it as a dependency. As
  // `refresh` is a new function on every render, listing it would run the effect each time.
  const refreshOnMount = useEffectEvent(refresh);
  useEffect(() => refreshOnMount(), []);
  useAppEvent('APP_MOVED_TO_FOREGROUND', refresh);
  useAppEvent('SENDBIRD_RECONNECT_SUCCEEDED', refresh);
  // Only iOS has an APNs token, so elsewhere this row stays empty. A missing token becomes "" as
  // well.
  useEffect(() => {
    if (!isIOS) return;
    push.getApnsToken().then(
      (token) => setApnsToken(token ?? ''),
      (failure: unknown) => QVErrorTracker.notify(failure),
    );
  }, []);

  // The labels double as React keys below, so they have to differ from each other. The rows appear
  // in the order written here.
  const values = {
    'User ID:': oauthId,
    'Firebase push token:': deviceToken,
    'APNS push token:': apnsToken,
    'Unique Device ID:': deviceUuid,
    'Sendbird Last Connected Timestamp:': lastConnected,
    'Sendbird Push Trigger Setting:': pushTrigger,
    'Build Number:': buildNumber,
    'App Version:': version,
  };
  return (
    <View style={styles.block}>
      {Object.entries(values).map(([label, value]) => (
        <View key={label}>
          <QVText style={styles.label}>{label}</QVText>
          <QVText selectable style={styles.value}>
            {value}
          </QVText>
        </View>
      ))}
    </View>
  );
}

const useStyles = createStyles({
  block: { gap: 12, padding: 16 },
  label: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  value: { fontSize: 14, lineHeight: 20 },
});
