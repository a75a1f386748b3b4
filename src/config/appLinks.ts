/*
 * Builds the app's table of links when it loads, by merging two trees: general entries, and the
 * additions and replacements of this edition.
 */
import { mergeDeep } from '@/resources/mergeDeep';
import { QVConfig } from './QVConfig';

/**
 * Read once while this module loads, so `initConfigurations` must have run before the first
 * import. A later change of the configuration doesn't reach these links.
 */
const site = QVConfig.get('kindrelWebUrl');

const shared = {
  social: {
    facebook: { title: 'Facebook', url: `${site}/social/facebook` },
    twitter: { title: 'Twitter', url: `${site}/social/twitter` },
  },
  feedback: {
    faq: { url: `${site}/faq` },
    rateTheApp: {
      title: 'Rate the app',
      ios: 'itms-apps://itunes.apple.com/app/kindrel-bc?mt=8',
      android: 'market://details?id=com.quorvane.kindrel.bc',
    },
    tellUsWhatYouThink: { title: 'Tell us what you think', url: `${site}/contact` },
    reportBug: { title: 'Report a bug', url: `${site}/report-a-bug` },
  },
  legal: {
    privacyChoices: { title: 'Your Privacy Choices' },
  },
};

/**
 * Contains just what differs from `shared` or is added to it. For example, `social.facebook` has
 * only a URL here, and its title comes from `shared`.
 */
const edition = {
  social: { facebook: { url: `${site}/social/facebook-breast-cancer` } },
  feedback: { faq: { url: `${site}/faq/breast-cancer` } },
  legal: {
    consumerHealthData: {
      title: 'Consumer Health Data Privacy Notice',
      url: `${site}/consumer-health-data-privacy-policy/?hideHeader=1`,
    },
    privacyPolicy: { title: 'Privacy Notice', url: `${site}/privacy-policy?hideHeader=1` },
    termsOfService: { title: 'Terms of Use', url: `${site}/terms-of-use?hideHeader=1` },
  },
};

/** Web pages and store pages that the app links to. */
export const appLinks = mergeDeep(shared, edition);
