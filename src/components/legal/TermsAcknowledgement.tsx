/*
 * Builds one sentence from two text parts and two URLs, and lets HyperlinkText show the URLs as
 * page titles that open the legal pages.
 */
import { appLinks } from '@/config/appLinks';
import { createStyles, useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { HyperlinkText } from '../text/HyperlinkText';
import { openLegalPage } from './openLegalPage';

const { termsOfService, privacyPolicy } = appLinks.legal;
const { termsAcknowledgementPart1, termsAcknowledgementPart2 } = strings.signup;

/**
 * Needs the exact URL. An unknown one is shown as it is.
 */
const getPageTitle = (linkUrl: string) =>
  [termsOfService, privacyPolicy].find(({ url }) => url === linkUrl)?.title ?? linkUrl;

/** Says that signing up means accepting the terms and the privacy policy, with links to both. */
export function TermsAcknowledgement() {
  const styles = useStyles();
  // The template adds no spaces, so the text parts must bring their own. The full stop follows the
  // privacy URL directly and must not count as part of the link, or its title isn't found.
  return (
    <HyperlinkText
      style={[styles.text, useTheme() === 'dark' && styles.onDark]}
      linkStyle={styles.link}
      linkText={getPageTitle}
      onPressLink={(url) => void openLegalPage(url)}
    >
      {`${termsAcknowledgementPart1}${termsOfService.url}${termsAcknowledgementPart2}${privacyPolicy.url}.`}
    </HyperlinkText>
  );
}

const useStyles = createStyles({
  text: { marginTop: 24, fontSize: 14, lineHeight: 20, color: '$darkGray' },
  onDark: { color: '$feedHeaderSecondaryText' },
  link: { color: '$primary' },
});
