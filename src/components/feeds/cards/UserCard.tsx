/*
 * Shows a user in one row: a small picture, the name and a follow button that starts with the
 * label "Follow".
 */
import { View } from 'react-native';
import { QVText } from '@/components/QVText';
import { buildStylesheet, type StyleOverrides } from '../styles/buildStylesheet';
import { Avatar } from './Avatar';
import { FollowButton } from './FollowButton';

interface Props {
  /**
   * Without `profileImage`, `Avatar` shows its default picture.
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
