import { appLinks } from '@/config/appLinks';
import { createStyles, useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { HyperlinkText } from '../text/HyperlinkText';
import { openLegalPage } from './openLegalPage';

const { termsOfService, privacyPolicy } = appLinks.legal;
const { termsAcknowledgementPart1, termsAcknowledgementPart2 } = strings.signup;

const titleOf = (address: string) =>
  [termsOfService, privacyPolicy].find(({ url }) => url === address)?.title ?? address;

/** What one agrees to by signing up. Both texts can be read first. */
export function TermsAcknowledgement() {
  const styles = useStyles();
  return (
    <HyperlinkText
      style={[styles.text, useTheme() === 'dark' && styles.onDark]}
      linkStyle={styles.link}
      linkText={titleOf}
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
