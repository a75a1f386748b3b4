/*
 * Shows a group's image beside its name and, if there is one, its subtitle, cutting off text that
 * exceeds the line limits.
 */
import { View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { useFontScale } from '@/resources/device';

interface Props {
  title?: string;
  subtitle?: string;
  /** URL of the group's image. */
  image?: string;
}

/** Header title of a group's page, with the group's image. */
export function GroupsNavBarTitle({ title = '', subtitle, image }: Props) {
  const styles = useStyles();
  // Large fonts leave room for only one line of subtitle. With line heights that grow with the
  // font, three lines take 3 × 18 × 1.1 = 59.4 at a scale of 1.1, and two lines take 2 × 18 × 1.5
  // = 54 at the maximum of 1.5.
  const fontScale = useFontScale();
  return (
    <View style={styles.row}>
      <AvatarImage source={image} style={styles.avatar} />
      <View style={styles.texts}>
        <QVText
          role="heading"
          aria-level={1}
          numberOfLines={1}
          maxFontSizeMultiplier={1.5}
          style={styles.title}
        >
          {title}
        </QVText>
        {subtitle ? (
          <QVText
            numberOfLines={fontScale > 1.1 ? 1 : 2}
            maxFontSizeMultiplier={1.5}
            style={styles.subtitle}
          >
            {subtitle}
          </QVText>
        ) : null}
      </View>
    </View>
  );
}

/**
 * Without `flexShrink`, a long name would run past the edge of the row instead of being cut off.
 */
const useStyles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  avatar: { width: 32, height: 32 },
  texts: { flexShrink: 1 },
  title: { fontFamily: '$fontPrimarySemiBold', fontSize: 14, lineHeight: 18 },
  subtitle: { fontSize: 14, lineHeight: 18, color: '$feedHeaderSecondaryText' },
});
