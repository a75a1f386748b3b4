import { useState } from 'react';
import { Pressable, View, type LayoutRectangle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { useFontScale } from '@/resources/device';
import { strings } from '@/resources/strings';
import { openLinkInText } from '@/services/links/openLinkInText';
import { HyperlinkText } from '../text/HyperlinkText';
import { QVText } from '../QVText';
import { ProfileSection } from './ProfileSection';

const MAX_LINES = 3;
const LINE_HEIGHT = 24;
const { aboutMeTitle, viewLess, viewMore } = strings.profile;

/** The member's text about themselves. A long text is shortened, with a button that expands it. */
export const AboutMe = ({ text }: { text: string }) => (
  <ProfileSection title={aboutMeTitle}>
    <ExpandableText
      key={text.length} // measures the height again when the text's length changes
      text={text}
    />
  </ProfileSection>
);

/**
 * Text with a button that expands it if it is long. Truncated lines can't be counted, so the full text is laid out once for each
 * width, invisibly, to measure its height.
 */
function ExpandableText({ text }: { text: string }) {
  const styles = useStyles();
  const fontScale = useFontScale();
  const [width, setWidth] = useState<number>();
  const [fullSize, setFullSize] = useState<LayoutRectangle>();
  const [isOpen, setIsOpen] = useState(false);
  const isLong = fullSize && fullSize.height > (MAX_LINES + 0.5) * LINE_HEIGHT * fontScale;
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <HyperlinkText
        selectable
        numberOfLines={isOpen ? undefined : MAX_LINES}
        onPressLink={openLinkInText}
        linkStyle={styles.link}
        style={styles.text}
      >
        {text}
      </HyperlinkText>
      {(!fullSize || fullSize.width !== width) && (
        <View
          aria-hidden
          onLayout={({ nativeEvent }) => setFullSize(nativeEvent.layout)}
          style={styles.invisible}
        >
          <QVText style={styles.text}>{text}</QVText>
        </View>
      )}
      {isLong && (
        <Pressable
          role="button"
          aria-expanded={isOpen}
          onPress={() => setIsOpen(!isOpen)}
          style={({ pressed }) => [styles.more, pressed && styles.pressed]}
        >
          <QVText style={styles.moreText}>{isOpen ? viewLess : viewMore}</QVText>
        </Pressable>
      )}
    </View>
  );
}

const useStyles = createStyles({
  text: { lineHeight: 24 },
  link: { textDecorationLine: 'underline' },
  invisible: { position: 'absolute', top: 0, right: 0, left: 0, opacity: 0, pointerEvents: 'none' },
  more: {
    alignSelf: 'flex-start',
    minHeight: 44,
    marginLeft: -8,
    marginBottom: -12,
    paddingHorizontal: 8,
    justifyContent: 'center',
    borderRadius: 8,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  moreText: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
});
