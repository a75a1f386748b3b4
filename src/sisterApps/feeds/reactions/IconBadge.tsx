/*
 * Wraps its children in a `Feed` and adds a badge while the feed's `unseen` count is above zero.
 * `IconBadge` provides the feed and `Badge` reads it through `useFeed`, so `Badge` has to be
 * rendered inside that `Feed`.
 */
import { useEffect, type PropsWithChildren } from 'react';
import { View } from 'react-native';
import { Feed, useFeed } from '@/components/feeds/Feed';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { QVText } from '@/components/QVText';

interface BadgeProps {
  /**
   * Without it the badge is an empty mark with no number.
   */
  showNumber?: boolean;
  /**
   * Hides just the badge. The children stay, and the count is still refreshed.
   */
  hidden?: boolean;
  styles?: StyleOverrides;
}

function Badge({
  showNumber = false,
  hidden = false,
  styles,
  children,
}: PropsWithChildren<BadgeProps>) {
  const { container, icon, iconInner, text } = buildStylesheet('iconBadge', styles);
  const { isReady, unseen, refreshUnreadUnseen } = useFeed();
  // Runs once the feed is ready, and again whenever `refreshUnreadUnseen` changes its identity.
  useEffect(() => {
    if (isReady) void refreshUnreadUnseen();
  }, [isReady, refreshUnreadUnseen]);
  return (
    <View style={container}>
      {children}
      {!hidden && unseen > 0 ? (
        <View style={icon}>
          <View style={iconInner}>
            <QVText style={text}>{showNumber ? unseen : ''}</QVText>
          </View>
        </View>
      ) : null}
    </View>
  );
}

type Props = BadgeProps & { feedGroup?: string; userId?: string };

/** Adds a badge to an icon while there are unseen notifications. */
export const IconBadge = ({
  feedGroup = 'notification',
  userId,
  ...props
}: PropsWithChildren<Props>) => (
  <Feed feedGroup={feedGroup} userId={userId} notify>
    <Badge {...props} />
  </Feed>
);
