/*
 * Shows a centered icon and a sentence with the member's name, for a list without posts.
 */
import { View } from 'react-native';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';

/**
 * `MemberPostsList` passes 'This member' if it has no name, which gives "This member hasn't posted
 * yet".
 */
export function MemberPostsEmpty({ username }: { username: string }) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  return (
    <View style={styles.notice}>
      <Image source={images.icons.postPencil} tintColor={$grayIcon} style={styles.icon} />
      <QVText style={styles.text}>{`${username} hasn't posted yet`}</QVText>
    </View>
  );
}

const useStyles = createStyles({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  icon: { width: 40, height: 40, marginBottom: 16 },
  text: { lineHeight: 22, textAlign: 'center' },
});
