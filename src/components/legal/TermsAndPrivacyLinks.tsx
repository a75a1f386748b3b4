/*
 * Builds a list of titles with press actions and renders it as underlined links. Legal pages go to
 * the caller's onPressHyperlink, the consent preferences to onPressPrivacySettings, and the
 * privacy choices are handled here. The remaining props affect the layout alone.
 */
import { Image } from '@/platform/Image';
import { Linking, Pressable, View } from 'react-native';
import { appLinks } from '@/config/appLinks';
import { QVConfig } from '@/config/QVConfig';
import { createStyles, useTheme } from '@/resources/createStyles';
import { isSmallScreen } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVConsent } from '@/services/consent/QVConsent';
import { QVText } from '../QVText';

type Props = {
  /** Opens a legal page inside the app. */
  onPressHyperlink?: (url: string, title: string) => void;
  /** Opens the consent preferences. */
  onPressPrivacySettings: () => void;
  /** Adds links to the privacy choices and the notice on health data. */
  extraLinks?: boolean;
  /**
   * Lets the links wrap, centres their text and swaps the left margin for padding on both sides.
   */
  isWelcomeScreen?: boolean;
  /**
   * Stacks the links in a column.
   */
  orientVertical?: boolean;
  /**
   * Packs the links at the start instead of spreading them evenly.
   */
  alignLeft?: boolean;
};

const { termsOfService, privacyPolicy, privacyChoices, consumerHealthData } = appLinks.legal;

/** Opens a form on an external web site. Opening it already withdraws the consent. */
function openPrivacyChoices() {
  // Comes before the browser opens and isn't awaited, so the rejection doesn't depend on the form
  // being opened or filled in.
  void QVConsent.rejectAll();
  // openURL rejects if the address can't be opened. The user stays in the app then, and a warning
  // is logged.
  Linking.openURL(QVConfig.get('privacyChoicesForm')).catch((error: unknown) =>
    console.warn('The privacy choices did not open', error),
  );
}

export function TermsAndPrivacyLinks({
  onPressHyperlink,
  onPressPrivacySettings,
  extraLinks = false,
  isWelcomeScreen = false,
  orientVertical = false,
  alignLeft = false,
}: Props) {
  const styles = useStyles();
  const isDark = useTheme() === 'dark';
  const toLink = ({ title, url }: { title: string; url: string }) => ({
    title,
    // Without onPressHyperlink the link is still shown, but a press does nothing.
    open: () => onPressHyperlink?.(url, title),
  });
  // The order here is the order on screen: three links, or five with extraLinks. Titles serve as
  // React keys, so they must differ. An entry with an icon property also gets an image after its
  // text, which is why toLink leaves the property out.
  const links = [
    toLink(termsOfService),
    toLink(privacyPolicy),
    { title: strings.settings.privacySettings, open: onPressPrivacySettings },
    ...(extraLinks
      ? [
          { title: privacyChoices.title, open: openPrivacyChoices, icon: images.privacyOptions },
          toLink(consumerHealthData),
        ]
      : []),
  ];
  // Later styles win, so the column and left variants override the row, and the pressed colour
  // overrides the dark one. At the default font size a link is 20 + 2 * 8 = 36 high, and hitSlop
  // raises the touch area to 46.
  return (
    <View
      style={[
        styles.row,
        isWelcomeScreen && styles.welcome,
        orientVertical && styles.column,
        alignLeft && styles.left,
      ]}
    >
      {links.map(({ title, open, ...link }) => (
        <Pressable
          key={title}
          role="link"
          hitSlop={{ top: 5, bottom: 5 }}
          onPress={open}
          style={styles.area}
        >
          {({ pressed }) => (
            <View style={styles.link}>
              <QVText
                style={[
                  styles.text,
                  isWelcomeScreen && styles.centered,
                  isDark && styles.onDark,
                  pressed && styles.pressed,
                ]}
              >
                {title}
              </QVText>
              {'icon' in link && <Image source={link.icon} style={styles.icon} />}
            </View>
          )}
        </Pressable>
      ))}
    </View>
  );
}

const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    columnGap: 12,
    marginTop: isSmallScreen ? 8 : 20,
    marginLeft: 16,
    marginBottom: 20,
  },
  welcome: { flexWrap: 'wrap', marginLeft: 0, paddingHorizontal: 40 },
  column: { flexDirection: 'column', flexGrow: 1 },
  left: { justifyContent: 'flex-start' },
  area: { maxWidth: '100%' },
  link: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 8 },
  text: {
    flexShrink: 1,
    fontSize: 14,
    lineHeight: 20,
    textDecorationLine: 'underline',
    color: '$darkGray',
  },
  centered: { textAlign: 'center' },
  onDark: { color: '$grayText' },
  pressed: { color: '$primary' },
  icon: { width: 26, height: 12 },
});
