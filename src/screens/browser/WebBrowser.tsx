import { StackActions, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useState } from 'react';
import { Linking, View } from 'react-native';
import { NavBarButton } from '@/components/buttons/NavBarButton';
import { FailedPage } from '@/components/states/PageNotice';
import { BackButton } from '@/components/header/BackButton';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { WebView } from '@/platform/webView';
import { isForOtherApp } from '@/platform/webView/addresses';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVConsent } from '@/services/consent/QVConsent';
import type { Screens } from '@/services/navigation/routes';
import { siteOrigin } from '@/services/session/siteTokens';
import { useMember } from '@/store';
import { pageAddress, pageName } from './pageAddress';
import { pageScript } from './pageScript';

type Props = {
  /** Runs in each page once it has loaded. */
  injectedJavaScript?: string;
  onMessage?: (text: string) => void;
};

/** After a reload in a browser parameters are texts. */
const isSet = (flag: unknown): boolean => String(flag) === 'true';

/** Nothing until the consent service has answered: a page reads the script once, when it starts. */
function useConsentScript(): string | undefined {
  const [script, setScript] = useState<string>();
  useEffect(() => {
    QVConsent.getConsentScript().then(setScript, (failure: unknown) => {
      QVErrorTracker.notify(failure, null, 'warning');
      setScript('');
    });
  }, []);
  return script;
}

function Page({ url, injectedJavaScript, onMessage }: Props & { url: string }) {
  const styles = useStyles();
  const navigation = useNavigation();
  const { name: ownRoute, params } = useRoute<RouteProp<Screens, 'WebBrowser'>>();
  const showCloseButton = isSet(params?.showCloseButton);
  const user = useMember('coreTokenData', 'diseaseTypeCode', 'severity', 'streamToken');
  const consentScript = useConsentScript();
  const [address] = useState(() => pageAddress(url, user));
  const [shown, setShown] = useState({ address, title: '' });
  const title = pageName(shown.address, shown.title || params?.title);

  const leaveStack = () => navigation.getParent()?.goBack();
  const isFromDrawer = isSet(params?.fromDrawer);

  // Opened from the drawer, the page lies over settings that nobody asked for. Back skips them, whichever button it is.
  useEffect(() => {
    if (!isFromDrawer) return undefined;
    const stopListening = navigation.addListener('beforeRemove', (event) => {
      if (!['GO_BACK', 'POP'].includes(event.data.action.type)) return;
      event.preventDefault();
      stopListening(); // leaving the stack removes this page, too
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
              onPress={leaveStack}
            />
          )}
        </View>
      ),
    });
  });

  useEffect(() => {
    if (isForOtherApp(address)) void openOtherApp(address);
    // oxlint-disable-next-line react/exhaustive-deps -- an address that is no page leads on once
  }, []);

  return (
    <View style={styles.page}>
      {consentScript !== undefined && (
        <WebView
          url={isForOtherApp(address) ? '' : address}
          scriptBeforeContent={pageScript(consentScript, user)}
          scriptAfterLoad={injectedJavaScript}
          securedOrigin={siteOrigin()}
          onOtherApp={(link) => void openOtherApp(link)}
          // Back leads from there to this page, as it was left.
          onNextPage={(next) => navigation.dispatch(StackActions.push(ownRoute, { url: next }))}
          onPage={(page, name) => setShown({ address: page, title: name })}
          onMessage={onMessage}
          loading={<QVActivityIndicator visible />}
          failure={(retry) => <FailedPage onRetry={retry} />}
        />
      )}
    </View>
  );
}

/** The app's own browser. Asked for another address while it is open, it starts anew with that. */
export function WebBrowser(props: Props) {
  const { params } = useRoute<RouteProp<Screens, 'WebBrowser'>>();
  const url = params?.url ?? '';
  return <Page key={url} url={url} {...props} />;
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  buttons: { flexDirection: 'row', alignItems: 'center' },
});
