/*
 * Shows a sentence whose raw URLs `HyperlinkText` turns into links with readable labels, or a
 * single standalone link. Both variants send presses to the same handler, which tells the two
 * destinations apart by URL, reports FAQ views to analytics, and leaves it to the caller to open
 * the page.
 */
import { View, type ViewProps } from 'react-native';
import { appLinks } from '@/config/appLinks';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { HyperlinkText } from './HyperlinkText';

type Props = ViewProps & {
  /** Shows only the link to the guidelines. */
  linkOnly?: boolean;
  onPressLearnMore: (url: string, title: string) => void;
};

const { guidelines, guidelinesSuffix, guidelinesUrl, communityGuidelines, faqPage } =
  strings.groups;
/**
 * Marks the FAQ link in the text, in `linkTexts` and in `open`. The page that opens has a
 * different URL, which `open` builds.
 */
const faqUrl = appLinks.feedback.faq.url;

const linkTexts: Record<string, string> = {
  [guidelinesUrl]: communityGuidelines,
  [faqUrl]: faqPage.trim(), // a trailing space would be underlined
};

/** Text with links to the community guidelines and the FAQ. */
export function CommunityGuidelines({ linkOnly = false, onPressLearnMore, ...viewProps }: Props) {
  const styles = useStyles();

  // `url` is the one that `HyperlinkText` found in the text, so the FAQ branch is reached only if
  // it is identical to `faqUrl`.
  const open = (url: string) => {
    if (url !== faqUrl) {
      onPressLearnMore(url, communityGuidelines);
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

  // The full stop after the FAQ URL is a separate JSX child. `HyperlinkText` searches each string
  // child on its own, so the full stop can't become part of the link.
  return (
    <View {...viewProps}>
      {linkOnly ? (
        <HyperlinkText
          linkText={() => `${strings.labels.view} ${communityGuidelines}`}
          linkStyle={styles.standaloneLink}
          onPressLink={open}
          style={styles.standalone}
        >
          {guidelinesUrl}
        </HyperlinkText>
      ) : (
        <HyperlinkText
          linkText={(url) => linkTexts[url] ?? url}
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
  standalone: { marginVertical: 16, fontSize: 14, lineHeight: 20 },
  standaloneLink: { color: '$primary', textDecorationLine: 'underline' },
});
