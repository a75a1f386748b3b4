/*
 * Lays out a row with the picture, the name above an icon and subtitle, then the time and an
 * optional button. Each part except the name disappears when its value is missing. A ready-made
 * `time` is shown as it is, while a `timestamp` is first made readable.
 */
import { Image, type ImageProps } from '@/platform/Image';
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { humanizeTimestamp } from '../humanizeTimestamp';
import { buildStylesheet, type StyleOverrides } from '../styles/buildStylesheet';
import { Avatar } from './Avatar';
import { FollowButton } from './FollowButton';

interface Props {
  username?: string;
  subtitle?: string;
  /** URL. */
  avatar?: string | null;
  /** Shows a "Following" button. */
  follow?: boolean;
  /**
   * Has an effect only together with `avatar`, because without a picture there is nothing to
   * press. If it's missing, the picture is shown but disabled.
   */
  onPressAvatar?: () => void;
  /** Shown before the subtitle. */
  icon?: ImageProps['source'];
  /** Formatted text that replaces `timestamp`. */
  time?: string;
  timestamp?: string;
  styles?: StyleOverrides;
}

/** Author of a post or comment, and its time. */
export function UserBar({
  username,
  subtitle,
  avatar,
  follow = false,
  onPressAvatar,
  icon,
  time,
  timestamp,
  styles,
}: Props) {
  // The `avatar` entry is passed on as the container style of `Avatar`. If the sheet has none, a
  // right margin of 10 separates picture and name.
  const sheet = buildStylesheet('userBar', styles);
  // Only a null or undefined `time` falls back to `timestamp`. An empty string counts as given and
  // hides the time.
  const timeText = time ?? (timestamp && humanizeTimestamp(timestamp));
  return (
    <View style={sheet.container}>
      {avatar ? (
        <Pressable
          role="button"
          aria-label={username}
          onPress={onPressAvatar}
          disabled={!onPressAvatar}
        >
          <Avatar
            source={avatar}
            size={48}
            noShadow
            styles={{ container: sheet.avatar ?? { marginRight: 10 } }}
          />
        </Pressable>
      ) : null}
      <View style={sheet.content}>
        <QVText style={sheet.username}>{username || 'Unknown'}</QVText>
        <View style={{ flexDirection: 'row', alignItems: 'center' }}>
          {icon ? <Image source={icon} style={{ width: 24, height: 24 }} /> : null}
          {subtitle ? <QVText style={sheet.subtitle}>{subtitle}</QVText> : null}
        </View>
      </View>
      {timeText ? <QVText style={sheet.time}>{timeText}</QVText> : null}
      {follow ? <FollowButton followed /> : null}
    </View>
  );
}
