/*
 * Draws the welcome page as one scrollable column: a card with the greeting, headline and picture,
 * then a footer with sign-up, sign-in and the legal links. It holds no state and does no
 * navigation itself; each press goes straight to a callback from the props. The layout adapts
 * through device constants that are read when the module loads, while the safe-area insets are
 * read on render.
 */
import { Image } from '@/platform/Image';
import { Pressable, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { TermsAndPrivacyLinks } from '@/components/legal/TermsAndPrivacyLinks';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import {
  isAndroidExtraSmallScreen,
  isSmallScreen,
  screenHeight,
  screenWidth,
} from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

/**
 * The comparison is strict, so a height of exactly 740 doesn't count as tall. It is evaluated
 * once, at module load, and a later change of the window size has no effect on it.
 */
const isTall = screenHeight > 740;

type Props = {
  onPressNext: () => void;
  onPressSignIn: () => void;
  /**
   * The legal links below call this directly, so the page itself never sees or changes the url and
   * title.
   */
  onPressHyperlink: (url: string, title: string) => void;
  onPressPrivacySettings: () => void;
};

/** Content of the welcome screen. */
export function WelcomeSlider({
  onPressNext,
  onPressSignIn,
  onPressHyperlink,
  onPressPrivacySettings,
}: Props) {
  const styles = useStyles();
  // The insets become padding of the scrolled content, not of the scroll view. The background
  // colour therefore reaches the screen edges, while the first and last items can still be
  // scrolled clear of the system bars.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingTop: top, paddingBottom: bottom }]}
    >
      <View style={styles.card}>
        <QVText style={styles.welcome}>{strings.welcome.welcomeText}</QVText>
        <QVText role="heading" aria-level={1} maxFontSizeMultiplier={2} style={styles.headline}>
          {strings.welcome.headline}
        </QVText>
        <Image source={images.welcome.onboarding1} style={styles.image} contentFit="contain" />
      </View>
      <View style={styles.footer}>
        <View style={styles.actions}>
          <SimpleButton
            text={strings.welcome.signUpCTA}
            onPress={onPressNext}
            {...qvTestID(testIds.WELCOME_LETS_GO_BUTTON)}
          />
          <View style={styles.signInRow}>
            <QVText style={styles.signInText}>Already a member?</QVText>
            <Pressable
              role="link"
              hitSlop={12}
              onPress={onPressSignIn}
              {...qvTestID(testIds.WELCOME_SIGN_IN_BUTTON)}
            >
              {({ pressed }) => (
                <QVText style={[styles.signInText, styles.signIn, pressed && styles.pressed]}>
                  {strings.labels.signIn}
                </QVText>
              )}
            </Pressable>
          </View>
        </View>
        <TermsAndPrivacyLinks
          extraLinks
          isWelcomeScreen
          onPressHyperlink={onPressHyperlink}
          onPressPrivacySettings={onPressPrivacySettings}
        />
      </View>
    </ScrollView>
  );
}

/**
 * `content` must grow to fill the page, or `card` and `footer` would have no spare height to
 * share. On a tall screen they split it 2:1; otherwise the card takes all of it. In `welcome` the
 * first matching size wins, so the extra small check has to come before the small one. At a height
 * of 800 with neither small flag set, the top margin is 34; at 700 it is 28. The picture keeps a
 * 375:278 ratio: a width of 390 gives a height of 289 after rounding. Its automatic margins centre
 * it in what the card has left.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$welcomeCardColor1' },
  content: { flexGrow: 1 },
  card: { flexGrow: isTall ? 2 : 1, alignItems: 'center' },
  welcome: {
    marginTop: isAndroidExtraSmallScreen ? 10 : isSmallScreen ? 18 : isTall ? 34 : 28,
    marginBottom: 30,
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 20,
    lineHeight: 22,
    textAlign: 'center',
    color: '$primary',
  },
  headline: {
    marginTop: isAndroidExtraSmallScreen ? 10 : 16,
    paddingHorizontal: 24,
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 24,
    lineHeight: 27,
    textAlign: 'center',
    color: '$defaultText',
  },
  image: {
    width: screenWidth,
    height: Math.round((screenWidth * 278) / 375),
    marginTop: 'auto',
    marginBottom: 'auto',
  },
  footer: { flexGrow: isTall ? 1 : 0, alignItems: 'center' },
  actions: { width: '100%', maxWidth: 500, paddingHorizontal: 16 },
  signInRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 4,
    marginTop: isTall ? 30 : 15,
    marginBottom: 15,
  },
  signInText: { fontFamily: '$fontPrimarySemiBold', fontSize: 20, lineHeight: 26 },
  signIn: { color: '$buttonPrimary' },
  pressed: { textDecorationLine: 'underline' },
});
