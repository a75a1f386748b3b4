import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVConsent } from '@/services/consent/QVConsent';
import { openLegalPage } from './openLegalPage';
import { TermsAcknowledgement } from './TermsAcknowledgement';
import { TermsAndPrivacyLinks } from './TermsAndPrivacyLinks';

/** Legal texts and links at the end of the sign-in and sign-up forms. */
export function LegalFooter() {
  const styles = useStyles();
  return (
    <>
      <TermsAcknowledgement />
      <View style={styles.links}>
        <TermsAndPrivacyLinks
          extraLinks
          isWelcomeScreen
          onPressHyperlink={(url, title) => void openLegalPage(url, title)}
          onPressPrivacySettings={QVConsent.showPrivacySettings}
        />
      </View>
    </>
  );
}

const useStyles = createStyles({
  links: { marginHorizontal: -16 }, // the links have their own margins
});
