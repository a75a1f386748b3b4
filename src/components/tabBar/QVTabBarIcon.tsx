/*
 * Draws the tab bar icons, with an unread count or a dot for new group posts. Counts arrive as
 * events on the notification bus: a listener added at module load writes them to the device store,
 * and mounted icons with a badge listen too. Such an icon starts at 0 and then takes the stored
 * count, unless an event comes in before the read ends. The dot depends on the app store instead.
 */
import { Image, type ImageProps } from '@/platform/Image';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { kFormatter } from '@/lib/texts';
import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { useAppSelector } from '@/store';
import { QVText } from '../QVText';

const storeKey = constants.TAB_BAR_UNREAD_COUNT_ASYNC_KEY;

/** Returns the number of conversations with unread messages: the stored number, until an event reports a newer one. */
function useUnreadCount(isEnabled: boolean): number {
  const [count, setCount] = useState(0);
  useEffect(() => {
    if (!isEnabled) return;
    // Set by a new event and by the cleanup, so a slow read can neither replace a newer count nor
    // update an icon that is gone.
    let isStoredCountOutdated = false;
    const onCount = (next: number) => {
      isStoredCountOutdated = true;
      setCount(next);
    };
    // Added before the read starts, so that no event is missed while waiting for it.
    notificationEventBus.on(constants.EVENT_UPDATE_TAB_BAR_UNREAD_COUNT, onCount);
    const restore = async () => {
      const stored = await deviceStore.getItem(storeKey);
      if (stored === null || isStoredCountOutdated) return;
      try {
        const parsed: unknown = JSON.parse(stored);
        // Valid JSON of another type, such as `null` or a string, leaves the count as it is.
        if (typeof parsed === 'number') setCount(parsed);
      } catch {
        console.log(`Error parsing AsyncStorage value for ${storeKey}`);
      }
    };
    restore().catch((error: unknown) => console.log('The unread count was not read', error));
    return () => {
      isStoredCountOutdated = true;
      notificationEventBus.off(constants.EVENT_UPDATE_TAB_BAR_UNREAD_COUNT, onCount);
    };
  }, [isEnabled]);
  return count;
}

// Stores each count, also while no tab bar is mounted, so that the next one can start with it.
notificationEventBus.on(constants.EVENT_UPDATE_TAB_BAR_UNREAD_COUNT, (count) => {
  // Written as JSON to match `JSON.parse` in `restore`.
  deviceStore
    .setItem(storeKey, JSON.stringify(count))
    .catch((error: unknown) => console.log('The unread count was not stored', error));
});

type Props = {
  /** The icon itself, not its name. */
  iconName: ImageProps['source'];
  tintColor: string;
  /** Shows the number of conversations with unread messages. */
  showBadge?: boolean;
};

export function QVTabBarIcon({ iconName, tintColor, showBadge = false }: Props) {
  const styles = useStyles();
  // Hooks can't be called conditionally, so the flag is passed in and turns off both the listener
  // and the read.
  const unreadCount = useUnreadCount(showBadge);
  return (
    <View>
      <Image source={iconName} tintColor={tintColor} style={styles.icon} contentFit="contain" />
      {showBadge && unreadCount > 0 && (
        <View style={styles.badge}>
          <QVText numberOfLines={1} style={styles.count} maxFontSizeMultiplier={1.2}>
            {kFormatter(unreadCount)}
          </QVText>
        </View>
      )}
    </View>
  );
}

/** Tab icon with a dot while there are groups with new posts. */
export function QVTabBarGroupsIcon(props: Omit<Props, 'showBadge'>) {
  const styles = useStyles();
  const hasNewPosts = useAppSelector(({ util }) => util.showGroupsBadge);
  return (
    <View>
      <QVTabBarIcon {...props} />
      {hasNewPosts && <View role="img" aria-label={strings.feed.notifierText} style={styles.dot} />}
    </View>
  );
}

/**
 * The badge is at least 18 wide and grows with longer counts, as 5 of padding on either side
 * leaves 8 for the digits. The dot's border of 2 has the tab bar's background colour, which leaves
 * a coloured centre of 8 and a gap towards the icon.
 */
const useStyles = createStyles({
  icon: { width: 26, height: 26 },
  badge: {
    position: 'absolute',
    top: -1,
    right: -8,
    minWidth: 18,
    minHeight: 18,
    paddingHorizontal: 5,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '$primary',
    pointerEvents: 'none',
  },
  dot: {
    position: 'absolute',
    top: 0,
    right: -2,
    width: 12,
    height: 12,
    borderWidth: 2,
    borderRadius: 6,
    borderColor: '$tabBackgroundColor',
    backgroundColor: '$primary',
  },
  count: { color: '#ffffff', fontSize: 14, lineHeight: 17, textAlign: 'center' },
});
