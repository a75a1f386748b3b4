/*
 * Draws an optional navigation bar and, below it, the optional title and subtitle. The header
 * keeps no state: the parent supplies the current step and receives the presses. The vertical
 * layout depends on the platform and on the top safe area inset, which serves here to tell iPhones
 * with a notch from those without.
 */
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { headerMaxFontScale } from '@/components/buttons/buttonStyles';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

type Props = {
  title?: string;
  subtitle?: string;
  /**
   * Removes the back button, dots and next button together. The title and subtitle stay.
   */
  enableNavBar?: boolean;
  enableDots?: boolean;
  /** Index of the current step. The dots up to this one are highlighted. */
  selectedDot?: number;
  /**
   * Gets the index from 0, also for steps that lie ahead. Whether the step may change is up to the
   * parent.
   */
  onIndicatorPress?: (index: number) => void;
  onPressBackButton?: () => void;
  /** Also called while the button is dimmed, so that the form can show what is missing. */
  onPressNextButton?: () => void;
  /**
   * Changes only the opacity of the button. It is never disabled.
   */
  nextEnabled?: boolean;
  nextButtonText?: string;
};

/**
 * The header has a fixed number of four steps. With `selectedDot` 1, the dots 0 and 1 are lit, and
 * the default of -1 lights none.
 */
const dots = [0, 1, 2, 3];

/** Header for a step of a form, with a back button, progress dots and a next button. */
export function ScreenHeader({
  title,
  subtitle,
  enableNavBar = true,
  enableDots = false,
  selectedDot = -1,
  onIndicatorPress,
  onPressBackButton,
  onPressNextButton,
  nextEnabled = false,
  nextButtonText = strings.labels.next,
}: Props) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  const { top } = useSafeAreaInsets();
  // An inset of 20 is the plain iOS status bar, so only a larger one counts as a notch.
  const hasNotch = !isAndroid && top > 20;
  // Without a notch on iOS, the bar itself makes room for the status bar. Its 64 points minus 20
  // of padding leave the usual 44 for the buttons.
  const bar = isAndroid || hasNotch ? styles.bar : [styles.bar, styles.belowStatusBar];
  // The dots are positioned absolutely and so ignore the padding of the bar. On iOS without a
  // notch they need the same 20 points as an explicit offset.
  const dotsTop = isAndroid ? 10 : hasNotch ? 0 : 20;
  return (
    <View style={styles.header}>
      {enableNavBar && (
        <View style={bar}>
          {enableDots && (
            <View style={[styles.dots, { top: dotsTop }]}>
              {dots.map((index) => (
                <Pressable
                  key={index}
                  role="button"
                  aria-label={`${index + 1} / ${dots.length}`}
                  aria-selected={index === selectedDot}
                  hitSlop={{ top: 12, bottom: 12, left: 2, right: 2 }}
                  onPress={() => onIndicatorPress?.(index)}
                  style={styles.dotArea}
                >
                  <View style={[styles.dot, index <= selectedDot && styles.litDot]} />
                </Pressable>
              ))}
            </View>
          )}
          <Pressable
            role="button"
            aria-label="Back"
            onPress={onPressBackButton}
            style={({ pressed }) => [styles.back, pressed && styles.pressed]}
          >
            <Image
              source={isAndroid ? images.backButtonAndroid : images.backButton}
              tintColor={$primary}
              contentFit="contain"
              style={isAndroid ? styles.arrowAndroid : styles.arrow}
            />
          </Pressable>
          <Pressable
            role="button"
            onPress={onPressNextButton}
            style={({ pressed }) => [
              styles.next,
              !nextEnabled && styles.dimmed,
              pressed && styles.pressed,
            ]}
          >
            <QVText
              numberOfLines={1}
              maxFontSizeMultiplier={headerMaxFontScale}
              style={styles.nextText}
            >
              {nextButtonText}
            </QVText>
          </Pressable>
        </View>
      )}
      <View style={styles.texts}>
        {title ? (
          <QVText role="heading" style={styles.title}>
            {title}
          </QVText>
        ) : null}
        {subtitle ? <QVText style={styles.subtitle}>{subtitle}</QVText> : null}
      </View>
    </View>
  );
}

/**
 * The dots lie across the whole bar, so `box-none` lets taps between them through to what is
 * underneath. A dot area is 20 high and its `hitSlop` adds 12 above and below, which makes 44. The
 * 2 on either side fill the gap of 4, so neighbouring areas touch without overlapping. `pressed`
 * comes after `dimmed` in the style list of the next button, so a dimmed button rises from 0.2 to
 * 0.5 opacity while it is held down.
 */
const useStyles = createStyles({
  header: { backgroundColor: '$white' },
  bar: {
    minHeight: 44,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  belowStatusBar: { minHeight: 64, paddingTop: 20 },
  dots: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    pointerEvents: 'box-none',
  },
  dotArea: { height: 20, justifyContent: 'center' },
  dot: { width: 20, height: 5, borderRadius: 3, backgroundColor: '$primary', opacity: 0.2 },
  litDot: { opacity: 1 },
  back: { minWidth: 44, height: 44, justifyContent: 'center' },
  arrow: { width: 24, height: 24 },
  arrowAndroid: { width: 30, height: 24 },
  next: { minWidth: 44, minHeight: 44, justifyContent: 'center' },
  nextText: {
    fontFamily: '$fontTitle',
    fontSize: 18,
    textAlign: 'right',
    color: '$primary',
  },
  dimmed: { opacity: 0.2 },
  pressed: { opacity: 0.5 },
  texts: { paddingHorizontal: 16 },
  title: { marginBottom: 8, fontFamily: '$fontPrimarySemiBold', fontSize: 22, lineHeight: 28 },
  subtitle: { marginBottom: 8, fontSize: 17, lineHeight: 24 },
});
