import { View, type ViewProps } from 'react-native';
import { appLinks } from '@/config/appLinks';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { HyperlinkText } from './HyperlinkText';

type Props = ViewProps & {
  /** Shows the link to the guidelines alone. */
  linkOnly?: boolean;
  onPressLearnMore: (address: string, title: string) => void;
};

const { guidelines, guidelinesSuffix, guidelinesUrl, communityGuidelines, faqPage } =
  strings.groups;
const faqUrl = appLinks.feedback.faq.url;

const shown: Record<string, string> = {
  [guidelinesUrl]: communityGuidelines,
  [faqUrl]: faqPage.trim(), // or the blank is underlined, too
};

/** Leads to the community guidelines and the answers to frequent questions. */
export function CommunityGuidelines({ linkOnly = false, onPressLearnMore, ...viewProps }: Props) {
  const styles = useStyles();

  const open = (address: string) => {
    if (address !== faqUrl) {
      onPressLearnMore(address, communityGuidelines);
      return;
    }
    const from = { From: 'GroupsHome' };
    QVAnalytics.event(analyticsEvents.FAQ.VIEWED, from);
    QVAnalytics.trackIterableEvent(analyticsEvents.FAQ.VIEWED, from);
    onPressLearnMore(
      `${QVConfig.get('kindrelWebUrl')}/faq/?hideHeader=1`,
      strings.settings.learnMoreFAQ,
    );
  };

  return (
    <View {...viewProps}>
      {linkOnly ? (
        <HyperlinkText
          linkText={() => `${strings.labels.view} ${communityGuidelines}`}
          linkStyle={styles.onlyLink}
          onPressLink={open}
          style={styles.alone}
        >
          {guidelinesUrl}
        </HyperlinkText>
      ) : (
        <HyperlinkText
          linkText={(address) => shown[address] ?? address}
          linkStyle={styles.link}
          onPressLink={open}
          style={styles.text}
        >
          {guidelines}
          {guidelinesUrl}
          {guidelinesSuffix} {faqUrl}.
        </HyperlinkText>
      )}
    </View>
  );
}

const useStyles = createStyles({
  text: { padding: 16, fontSize: 14, lineHeight: 20, color: '$grayText' },
  link: { color: '$primary' },
  alone: { marginVertical: 16, fontSize: 14, lineHeight: 20 },
  onlyLink: { color: '$primary', textDecorationLine: 'underline' },
});
