/*
 * Builds the drawer around the tabs of a signed-in member, and the menu inside it. A press on a
 * menu item first holds back questions, then closes the drawer and navigates in a later task.
 * Website pages are also tracked and protected against repeated presses. Next to the navigator,
 * `HomeEventHub` handles app-wide events, and the remaining screens are preloaded once the home
 * feed has appeared or a delay has passed.
 */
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
import { pause } from '@/platform/pause';
import { analyticsEvents, type AnyEvent, type DetailsOf } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVConsent } from '@/services/consent/QVConsent';
import { goTo } from '@/services/navigation/goTo';
import { delayQuestions } from '@/services/navigation/openOnPage';
import type { WebBrowserParams } from '@/services/navigation/routeParams';
import { useAppSelector } from '@/store';
import { HomeEventHub } from './HomeEventHub';
import { Tabs } from './memberStack';
import { preloadScreens } from './screens';

/** Delay of the preloading if the app doesn't start on home. On home, `HOME_FEED_SHOWN` triggers it earlier. */
const PRELOAD_DELAY_MS = 5000;

/** Ignores repeated presses: runs `action` only if the previous press was at least a second ago. */
function firstPressOnly(action: () => void): () => void {
  // With -Infinity, the difference at the first press is Infinity, so that press runs the action.
  let lastPress = -Infinity;
  return () => {
    const isFirst = Date.now() - lastPress >= 1000;
    // Ignored presses count as well and extend the wait. With presses at 0, 600 and 1200 ms, only
    // the first one runs, because the third comes just 600 ms after the second.
    lastPress = Date.now();
    if (isFirst) action();
  };
}

/** Opens a page of the product's website on top of the settings screen. */
const openSitePage = (path: string, params: WebBrowserParams) =>
  goTo('Settings', {
    screen: 'WebBrowserModal',
    initial: false,
    params: { ...params, url: QVConfig.get('kindrelWebUrl') + path, fromDrawer: true },
  });

/**
 * Sends the event to both trackers. The second one takes a single details argument, which is
 * undefined for events without details, such as the one of `openAboutUs`.
 */
function trackEvent<Name extends AnyEvent>(event: Name, ...details: DetailsOf<Name>) {
  QVAnalytics.event(event, ...details);
  QVAnalytics.trackIterableEvent(event, details[0]);
}

/**
 * Created once for the module, as is `openHelp`. If it were created while rendering, each render
 * would start with a new `lastPress`, and a repeated press could get through.
 */
const openAboutUs = firstPressOnly(() => {
  trackEvent(analyticsEvents.ABOUT_US.VIEWED);
  openSitePage('/about-us/?hideHeader=1', {});
});

const openHelp = firstPressOnly(() => {
  trackEvent(analyticsEvents.FAQ.VIEWED, { From: 'Settings' });
  openSitePage('/faq/?hideHeader=1#feedback', { title: strings.settings.learnMoreFAQ });
});

type ItemProps = { label: string; testID: string; onPress: () => void };

/**
 * Row of the menu. The children go into a column of fixed width, so the labels line up whether the
 * row shows an avatar or a smaller icon.
 */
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

/**
 * Takes the tint from the label's style, so that icon and text keep the same color.
 */
function IconItem({ icon, ...item }: ItemProps & { icon: ImageProps['source'] }) {
  const styles = useStyles();
  return (
    <DrawerItem {...item}>
      <Image source={icon} tintColor={styles.label.color} style={styles.itemIcon} />
    </DrawerItem>
  );
}

/** The menu in the drawer. */
function DrawerContentStack({ navigation }: DrawerContentComponentProps) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  // The main photo comes first in the list. Selecting just this entry avoids a render when other
  // parts of the member's record change.
  const photo = useAppSelector((state) => state.user.photos?.[0]);
  // Calling this only builds a press handler; nothing happens until the handler runs. The legal
  // links call the handler at once, because they learn the URL and title only when pressed.
  const closeDrawerThen = (action: () => void) => () => {
    void delayQuestions(pause(0)); // otherwise, one could open on home before `action` runs
    navigation.closeDrawer();
    // In the browser, closing the drawer goes back in history. Navigate after that, so the screen gets its own entry.
    setTimeout(action);
  };
  // The opposite of the condition in `ScreensBehindDrawer`: either the menu or the screens can be
  // reached, not both. Change the two together.
  return (
    <Reachable when={useDrawerStatus() === 'open'} takesFocus>
      <View style={[styles.drawer, { paddingBottom: bottom }]}>
        <DrawerContentScrollView contentContainerStyle={styles.content}>
          <DrawerItem
            label="Profile"
            testID={testIds.MENU_PROFILE}
            onPress={closeDrawerThen(() => goTo('YourProfileModal'))}
          >
            <AvatarImage source={photo} style={styles.avatar} />
          </DrawerItem>
          <IconItem
            label="Bookmarks"
            icon={images.icons.bookmark}
            testID={testIds.MENU_BOOKMARKS}
            onPress={closeDrawerThen(() => goTo('Bookmarks'))}
          />
          <IconItem
            label="Settings"
            icon={images.icons.settings}
            testID={testIds.MENU_SETTINGS}
            onPress={closeDrawerThen(() => goTo('Settings'))}
          />
          <IconItem
            label="About Us"
            icon={images.icons.aboutUs}
            testID={testIds.MENU_ABOUT_US}
            onPress={closeDrawerThen(openAboutUs)}
          />
          <IconItem
            label={strings.labels.helpAndSupport}
            icon={images.icons.help}
            testID={testIds.MENU_HELP_AND_SUPPORT}
            onPress={closeDrawerThen(openHelp)}
          />
          <View style={styles.legal}>
            <TermsAndPrivacyLinks
              extraLinks
              orientVertical
              onPressHyperlink={(url, title) =>
                closeDrawerThen(() => void openLegalPage(url, title))()
              }
              onPressPrivacySettings={closeDrawerThen(QVConsent.showPrivacySettings)}
            />
          </View>
        </DrawerContentScrollView>
      </View>
    </Reachable>
  );
}

/** Makes the screens inaccessible while the drawer is open. */
const ScreensBehindDrawer = ({ children }: PropsWithChildren) => (
  <Reachable when={useDrawerStatus() === 'closed'}>{children}</Reachable>
);

/**
 * Has to stay outside the component. A navigator created during rendering would be a new component
 * type each time, and its screens would lose their state.
 */
const Drawer = createDrawerNavigator();

/** Root navigator of signed-in members. Tapping the profile photo in the tab headers opens the drawer. */
export function AppDrawer() {
  const styles = useStyles();
  useAppEvent('HOME_FEED_SHOWN', () => void preloadScreens());
  // Starts one timer per mount and clears it on unmount, so it can't fire after the member has
  // left. `HOME_FEED_SHOWN` doesn't cancel it, so `preloadScreens` can be called more than once.
  useEffect(() => {
    const timer = setTimeout(() => void preloadScreens(), PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  // `HomeEventHub` is a sibling of the navigator and not a screen, so it stays mounted whichever
  // screen is shown. The edge width of 0 leaves no area from which a swipe could open the drawer.
  return (
    <View style={styles.app}>
      <Drawer.Navigator
        backBehavior="history"
        drawerContent={(props) => <DrawerContentStack {...props} />}
        screenLayout={({ children }) => <ScreensBehindDrawer>{children}</ScreensBehindDrawer>}
        screenOptions={{ headerShown: false, drawerType: 'front', swipeEdgeWidth: 0 }}
      >
        <Drawer.Screen name="Tabs" component={Tabs} />
      </Drawer.Navigator>
      <HomeEventHub />
    </View>
  );
}

/**
 * The horizontal values depend on each other. From the drawer's padding of 12, an item moves out
 * by 8 and adds 12 of its own, so its icon column starts 16 from the edge, while the pressed
 * background starts at 4. In the column of 32, the avatar fills the width and an icon of 24 has 4
 * on each side.
 */
const useStyles = createStyles({
  app: { flex: 1, overflow: 'hidden' }, // in a wide window, the closed drawer would be visible next to the app
  drawer: { flex: 1, backgroundColor: '$modalContent' },
  content: { flexGrow: 1, paddingBottom: 0 },
  // At the bottom, across the full width of the drawer. With large text, it scrolls with the items.
  legal: { marginTop: 'auto', marginHorizontal: -12 },
  item: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginHorizontal: -8, // the drawer has a padding of 12
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  pressed: { backgroundColor: '$listsBorderColor' },
  icon: { width: 32, alignItems: 'center' },
  itemIcon: { width: 24, height: 24 },
  avatar: { width: 32, height: 32 },
  label: { flex: 1, fontFamily: '$fontTitle', color: '$feedHeaderPrimaryText' },
});
