/*
 * Lays out a member's picture, name and follow button, with styles that the caller can override.
 */
import { View } from 'react-native';
import { Avatar } from '@/components/feeds/cards/Avatar';
import { FollowButton } from '@/components/feeds/cards/FollowButton';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { QVText } from '@/components/QVText';

interface Props {
  /**
   * Both fields may be missing: without a name the text is empty, and `Avatar` receives the
   * missing picture as it is.
   */
  user: { name?: string; profileImage?: string | null };
  styles?: StyleOverrides;
}

export function UserCard({ user, styles }: Props) {
  const { container, text } = buildStylesheet('userCard', styles);
  return (
    <View style={container}>
      <Avatar source={user.profileImage} size={42} noShadow />
      <QVText style={text}>{user.name}</QVText>
      <FollowButton />
    </View>
  );
}
