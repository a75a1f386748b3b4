import { useState } from 'react';
import { Pressable } from 'react-native';
import { QVText } from '@/components/QVText';
import { buildStylesheet, type StyleOverrides } from '../styles/buildStylesheet';

interface Props {
  /** Initial state of the label. Later changes are ignored. */
  followed?: boolean;
  /** Called when the button is pressed. */
  clicked?: () => void;
  styles?: StyleOverrides;
}

export function FollowButton({ followed = false, clicked, styles }: Props) {
  const { button, buttonText } = buildStylesheet('followButton', styles);
  const [isFollowed] = useState(followed);
  return (
    <Pressable role="button" onPress={clicked} style={button}>
      <QVText style={buttonText}>{isFollowed ? 'Following' : 'Follow'}</QVText>
    </Pressable>
  );
}
