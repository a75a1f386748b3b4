/*
 * Shows texts as rounded chips that wrap onto further rows, or no section at all if there are
 * none. Each text is also its chip's key, so the texts must differ from one another.
 */
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';
import { ProfileSection } from './ProfileSection';

/** Profile section with short texts as chips. Renders nothing without texts. */
export function ChipSection({ title, texts }: { title: string; texts: readonly string[] }) {
  const styles = useStyles();
  // Has to stay below `useStyles`, since hooks must run on every render.
  if (texts.length === 0) return null;
  return (
    <ProfileSection title={title}>
      <View role="list" style={styles.chips}>
        {texts.map((text) => (
          <View key={text} role="listitem" style={styles.chip}>
            <QVText style={styles.text}>{text}</QVText>
          </View>
        ))}
      </View>
    </ProfileSection>
  );
}

/**
 * A one-line chip is 22 + 2 × 6 = 34 high, so a radius of 18 rounds its ends fully.
 */
const useStyles = createStyles({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: '$messagesChatBubbleUser',
  },
  text: { lineHeight: 22 },
});
