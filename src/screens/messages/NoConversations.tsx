/*
 * Shows a centred picture, heading, text and link, and passes a tap on the link to
 * `onPressGroups`, so whoever renders it decides where the link leads.
 */
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

/**
 * Read once when the module is loaded, so a later change of these strings wouldn't appear here.
 */
const { title, emptyList, gotoGroups } = strings.messages;

/** Empty state of the messages tab. */
export function NoConversations({ onPressGroups }: { onPressGroups: () => void }) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  // `contain` fits the whole picture into its box of 160 by 128 without cropping it.
  return (
    <View style={styles.notice}>
      <Image source={images.graphics.chatting} contentFit="contain" style={styles.picture} />
      <QVText role="heading" style={styles.title}>
        {title}
      </QVText>
      <QVText style={styles.text}>{emptyList}</QVText>
      <Pressable
        role="link"
        onPress={onPressGroups}
        style={({ pressed }) => [styles.link, pressed && styles.pressed]}
      >
        <QVText style={styles.linkText}>{gotoGroups}</QVText>
        <Image source={images.icons.chevronRight} tintColor={$primary} style={styles.chevron} />
      </Pressable>
    </View>
  );
}

/**
 * The radius of 22 is half the link's minimum height of 44, which gives it round ends. They become
 * visible only while it is pressed, because the link has no background otherwise.
 */
const useStyles = createStyles({
  notice: { alignItems: 'center', paddingHorizontal: 32, paddingVertical: 32 },
  picture: { width: 160, height: 128, marginBottom: 16 },
  title: { marginBottom: 8, fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 44,
    marginTop: 12,
    paddingHorizontal: 16,
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  linkText: { fontFamily: '$fontPrimaryMedium', fontSize: 16, color: '$primary' },
  chevron: { width: 20, height: 20 },
});
