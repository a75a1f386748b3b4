import {
  createDrawerNavigator,
  DrawerContentScrollView,
  useDrawerStatus,
  type DrawerContentComponentProps,
} from '@react-navigation/drawer';
import { Image, type ImageProps } from '@/platform/Image';
import { useEffect, type PropsWithChildren, type ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AvatarImage } from '@/components/images/AvatarImage';
import { openLegalPage } from '@/components/legal/openLegalPage';
import { TermsAndPrivacyLinks } from '@/components/legal/TermsAndPrivacyLinks';
import { QVText } from '@/components/QVText';
import { QVConfig } from '@/config/QVConfig';
import { useAppEvent } from '@/platform/eventBus';
import { Reachable } from '@/platform/browser/Reachable';
import { analyticsEvents, type AnyEvent, type DetailsOf } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVConsent } from '@/services/consent/QVConsent';
import { goTo } from '@/services/navigation/goTo';
import type { WebBrowserParams } from '@/services/navigation/routeParams';
import { useAppSelector } from '@/store';
import { HomeEventHub } from './HomeEventHub';
import { Tabs } from './memberStack';
import { fetchAhead } from './screens';

/** For who begins on another page than home, where nothing tells that the first posts stand. */
const FETCH_DELAY = 5000;

/** Acts on the first press and ignores the others until nothing was pressed for a second. */
function firstPressOnly(action: () => void): () => void {
  let lastPress = -Infinity;
  return () => {
    const isFirst = Date.now() - lastPress >= 1000;
    lastPress = Date.now();
    if (isFirst) action();
  };
}

/** The page opens with the settings below it. */
const openSitePage = (path: string, params: WebBrowserParams) =>
  goTo('Settings', {
    screen: 'WebBrowserModal',
    initial: false,
    params: { ...params, url: QVConfig.get('kindrelWebUrl') + path, fromDrawer: true },
  });

function report<Name extends AnyEvent>(event: Name, ...details: DetailsOf<Name>) {
  QVAnalytics.event(event, ...details);
  QVAnalytics.trackIterableEvent(event, details[0]);
}

const openAboutUs = firstPressOnly(() => {
  report(analyticsEvents.ABOUT_US.VIEWED);
  openSitePage('/about-us/?hideHeader=1', {});
});

const openHelp = firstPressOnly(() => {
  report(analyticsEvents.FAQ.VIEWED, { From: 'Settings' });
  openSitePage('/faq/?hideHeader=1#feedback', { title: strings.settings.learnMoreFAQ });
});

type ItemProps = { label: string; testID: string; onPress: () => void };

function DrawerItem({ label, testID, onPress, children }: ItemProps & { children: ReactNode }) {
  const styles = useStyles();
  return (
    <Pressable
      role="link"
      aria-label={label}
      onPress={onPress}
      style={({ pressed }) => [styles.item, pressed && styles.pressed]}
      {...qvTestID(testID)}
    >
      <View style={styles.icon}>{children}</View>
      <QVText style={styles.label}>{label}</QVText>
    </Pressable>
  );
}

function IconItem({ icon, ...item }: ItemProps & { icon: ImageProps['source'] }) {
  const styles = useStyles();
  return (
    <DrawerItem {...item}>
      <Image source={icon} tintColor={styles.label.color} style={styles.picture} />
    </DrawerItem>
  );
}

function DrawerContentStack({ navigation }: DrawerContentComponentProps) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  const photo = useAppSelector((state) => state.user.photos?.[0]);
  const after = (action: () => void) => () => {
    navigation.closeDrawer();
    // In a browser's history closing is a step back: the step to the page has to be one of its own.
    setTimeout(action);
  };
  return (
    <Reachable when={useDrawerStatus() === 'open'} takesFocus>
      <View style={[styles.drawer, { paddingBottom: bottom }]}>
        <DrawerContentScrollView contentContainerStyle={styles.content}>
          <DrawerItem
            label="Profile"
            testID={testIds.MENU_PROFILE}
            onPress={after(() => goTo('YourProfileModal'))}
          >
            <AvatarImage source={photo} style={styles.avatar} />
          </DrawerItem>
          <IconItem
            label="Bookmarks"
            icon={images.icons.bookmark}
            testID={testIds.MENU_BOOKMARKS}
            onPress={after(() => goTo('Bookmarks'))}
          />
          <IconItem
            label="Settings"
            icon={images.icons.settings}
            testID={testIds.MENU_SETTINGS}
            onPress={after(() => goTo('Settings'))}
          />
          <IconItem
            label="About Us"
            icon={images.icons.aboutUs}
            testID={testIds.MENU_ABOUT_US}
            onPress={after(openAboutUs)}
          />
          <IconItem
            label={strings.labels.helpAndSupport}
            icon={images.icons.help}
            testID={testIds.MENU_HELP_AND_SUPPORT}
            onPress={after(openHelp)}
          />
          <View style={styles.legal}>
            <TermsAndPrivacyLinks
              extraLinks
              orientVertical
              onPressHyperlink={(url, title) => after(() => void openLegalPage(url, title))()}
              onPressPrivacySettings={after(QVConsent.showPrivacySettings)}
            />
          </View>
        </DrawerContentScrollView>
      </View>
    </Reachable>
  );
}

/** The pages lie behind the open drawer. */
const Pages = ({ children }: PropsWithChildren) => (
  <Reachable when={useDrawerStatus() === 'closed'}>{children}</Reachable>
);

const Drawer = createDrawerNavigator();

/** The root of a signed-in member. The drawer opens by the picture in the headers of the tabs. */
export function AppDrawer() {
  const styles = useStyles();
  useAppEvent('HOME_FEED_SHOWN', () => void fetchAhead());
  useEffect(() => {
    const timer = setTimeout(() => void fetchAhead(), FETCH_DELAY);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.app}>
      <Drawer.Navigator
        backBehavior="history"
        drawerContent={(props) => <DrawerContentStack {...props} />}
        screenLayout={({ children }) => <Pages>{children}</Pages>}
        screenOptions={{ headerShown: false, drawerType: 'front', swipeEdgeWidth: 0 }}
      >
        <Drawer.Screen name="Tabs" component={Tabs} />
      </Drawer.Navigator>
      <HomeEventHub />
    </View>
  );
}

const useStyles = createStyles({
  app: { flex: 1, overflow: 'hidden' }, // in a wide window the closed drawer stands beside the app
  drawer: { flex: 1, backgroundColor: '$modalContent' },
  content: { flexGrow: 1, paddingBottom: 0 },
  // At the foot, as wide as the drawer. In large type it scrolls with the rest.
  legal: { marginTop: 'auto', marginHorizontal: -12 },
  item: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginHorizontal: -8, // the drawer keeps 12 free
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  pressed: { backgroundColor: '$listsBorderColor' },
  icon: { width: 32, alignItems: 'center' },
  picture: { width: 24, height: 24 },
  avatar: { width: 32, height: 32 },
  label: { flex: 1, fontFamily: '$fontTitle', color: '$feedHeaderPrimaryText' },
});
