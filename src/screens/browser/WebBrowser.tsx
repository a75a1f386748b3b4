import { StackActions, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useState } from 'react';
import { Linking, View } from 'react-native';
import { NavBarButton } from '@/components/buttons/NavBarButton';
import { FailedPage } from '@/components/states/PageNotice';
import { BackButton } from '@/components/header/BackButton';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { withoutDiagnosis } from '@/lib/siteUrls';
import { canPersonalizeAds } from '@/platform/ads/canPersonalizeAds';
import { WebView } from '@/platform/webView';
import { isForOtherApp } from '@/platform/webView/urls';
import { createStyles } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVConsent } from '@/services/consent/QVConsent';
import { openExternalLink } from '@/services/links/openExternalLink';
import type { Screens } from '@/services/navigation/routes';
import { useBottomInset } from '@/services/navigation/useBottomInset';
import { siteOrigin } from '@/services/session/siteTokens';
import { useMember } from '@/store';
import { toPageUrl, getHeaderTitle } from './pageUrl';
import { pageScript } from './pageScript';

type Props = {
  /** Runs in each page once it has loaded. */
  injectedJavaScript?: string;
  onMessage?: (text: string) => void;
};

/** Whether a boolean route parameter is true. After a browser reload, it is a string. */
const isSet = (flag: unknown): boolean => String(flag) === 'true';

/**
 * Returns whether ads may be personalized, and the script that passes the member's consent to web pages. Undefined while the settings
 * are loading. Pages must run the script when they start, so they only open after that.
 */
function useConsent(): { canPersonalize: boolean; script: string } | undefined {
  const [consent, setConsent] = useState<{ canPersonalize: boolean; script: string }>();
  useEffect(() => {
    Promise.all([canPersonalizeAds(), QVConsent.getConsentScript()]).then(
      ([canPersonalize, script]) => setConsent({ canPersonalize, script }),
      (failure: unknown) => {
        QVErrorTracker.notify(failure, null, 'warning');
        setConsent({ canPersonalize: false, script: '' });
      },
    );
  }, []);
  return consent;
}

function Page({ url, injectedJavaScript, onMessage }: Props & { url: string }) {
  const styles = useStyles();
  const bottomInset = useBottomInset();
  const navigation = useNavigation();
  const { name: ownRoute, params } = useRoute<RouteProp<Screens, 'WebBrowser'>>();
  const showCloseButton = isSet(params?.showCloseButton);
  const user = useMember('coreTokenData', 'diseaseTypeCode', 'severity', 'streamToken');
  const consent = useConsent();
  const [pageUrl] = useState(() => toPageUrl(url, user));
  /** The site selects its ads by the diagnosis, so it only gets it with the member's consent. */
  const allowedUrl = consent?.canPersonalize ? pageUrl : withoutDiagnosis(pageUrl);
  const [currentPage, setCurrentPage] = useState({ url: pageUrl, title: '' });
  const title = getHeaderTitle(currentPage.url, currentPage.title || params?.title);

  const closeStack = () => navigation.getParent()?.goBack();
  const isFromDrawer = isSet(params?.fromDrawer);

  // From the drawer, the page opens on top of the settings. Skip them when going back, with any Back button or gesture.
  useEffect(() => {
    if (!isFromDrawer) return undefined;
    const stopListening = navigation.addListener('beforeRemove', (event) => {
      if (!['GO_BACK', 'POP'].includes(event.data.action.type)) return;
      event.preventDefault();
      stopListening(); // closing the stack removes this page, too
      navigation.getParent()?.goBack();
    });
    return stopListening;
  }, [isFromDrawer, navigation]);

  async function openOtherApp(link: string) {
    try {
      await Linking.openURL(link);
    } catch (failure) {
      QVErrorTracker.notify(failure, { url: link }, 'warning');
    }
    navigation.goBack();
  }

  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerLeft: () => (showCloseButton ? null : <BackButton onPress={navigation.goBack} />),
      headerRight: () => (
        <View style={styles.buttons}>
          <PodcastPlayerButton />
          {showCloseButton && (
            <NavBarButton
              aria-label={strings.labels.close}
              icon={images.icons.crossClose}
              onPress={closeStack}
            />
          )}
        </View>
      ),
    });
  });

  useEffect(() => {
    if (isForOtherApp(pageUrl)) void openOtherApp(pageUrl);
    // oxlint-disable-next-line react/exhaustive-deps -- opens the other app only once
  }, []);

  return (
    // iPhones add this space to the end of the page by themselves.
    <View style={[styles.page, isAndroid && { paddingBottom: bottomInset }]}>
      {consent && (
        <WebView
          url={isForOtherApp(pageUrl) ? '' : allowedUrl}
          scriptBeforeContent={pageScript(consent.script, user)}
          scriptAfterLoad={injectedJavaScript}
          siteOrigin={siteOrigin()}
          onOtherAppLink={(link) => void openOtherApp(link)}
          onInsecureLink={openExternalLink}
          // Links open in a new screen, so that going back shows this page as it was.
          onSiteLink={(next) => navigation.dispatch(StackActions.push(ownRoute, { url: next }))}
          onPageLoaded={(page, name) => setCurrentPage({ url: page, title: name })}
          onMessage={onMessage}
          loadingIndicator={<QVActivityIndicator visible />}
          renderError={(retry) => <FailedPage onRetry={retry} />}
        />
      )}
    </View>
  );
}

/** In-app browser. Remounts its content when the route gets another URL, for example from a deep link. */
export function WebBrowser(props: Props) {
  const { params } = useRoute<RouteProp<Screens, 'WebBrowser'>>();
  const url = params?.url ?? '';
  return <Page key={url} url={url} {...props} />;
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  buttons: { flexDirection: 'row', alignItems: 'center' },
});
