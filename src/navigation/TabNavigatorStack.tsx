/*
 * Renders the bottom tab bar and the screens behind it. The `tabs` table drives both:
 * `TabNavigator` turns each entry into a screen with its header, icon and press event, and the
 * export lists the same entries as routes. Between the second and third tab sits a post button
 * that opens a modal instead of a tab. Presses on the real tabs are sent as events through
 * `QVDeepLinks`, while the navigator does the switching itself.
 */
import {
  createBottomTabNavigator,
  type BottomTabNavigationOptions,
} from '@react-navigation/bottom-tabs';
import {
  getFocusedRouteNameFromRoute,
  type NavigationAction,
  type NavigationState,
  type RouteProp,
  type Router,
} from '@react-navigation/native';
import { Image, type ImageProps } from '@/platform/Image';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tabHeader } from '@/components/header/tabHeader';
import { QVTabBarGroupsIcon, QVTabBarIcon } from '@/components/tabBar/QVTabBarIcon';
import { QVText } from '@/components/QVText';
import { notificationEventBus } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { styleSheet } from '@/resources/appStyleSheet';
import { constants } from '@/resources/constants';
import { isAndroid, useIsNarrow } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import type { RouteName, Screens } from '@/services/navigation/routes';
import { HomeFeedContainerWrapper } from '@/screens/home/HomeFeedContainerWrapper';
import { useHeaderOptions, type RouteEntry, type NamesOf, type Navigator } from './createStack';
import { isBackForDrawer } from '@/services/navigation/drawerState';
import { MessagesStack } from './messagesStack';
import { pageFrame } from './PageFrame';
import { community, discover } from './screens';

/**
 * The post button is missing here because it leads to no screen of its own. That is why its name
 * needs a cast below.
 */
type TabName = 'HomeFeedStack' | 'GroupsStack' | 'MessagesStack' | 'DiscoverStack';

/** Routes of the tabs and of the stacks inside them. */
type TabRoute = TabName | NamesOf<typeof MessagesStack>;

/**
 * Shares its name with the navigator object `Tab` further down. In a type position `Tab` means
 * this entry, in JSX the navigator.
 */
type Tab = {
  name: TabName;
  screen: ComponentType;
  /**
   * Set only for a tab that contains a stack, so that the screens inside it are listed too.
   */
  routes?: RouteEntry<TabRoute>[];
  title: string;
  icon: ImageProps['source'];
  Icon?: typeof QVTabBarIcon;
  showBadge?: boolean;
  header: BottomTabNavigationOptions;
  testID: string;
  selectedEvent: string;
};

const { DISCOVER, FEED } = analyticsEvents.FROM;
const { SEARCH_GROUPS_INDEX, SEARCH_DISCOVER_INDEX } = constants;

/**
 * The order is the order in the bar, and the first two entries stand left of the post button. Home
 * has to stay first, because `onTabPress` recognizes it by index 0.
 */
const tabs: Tab[] = [
  {
    name: constants.HOME_FEED_TAB_STACK_NAME,
    screen: HomeFeedContainerWrapper,
    title: strings.feed.title,
    icon: images.icons.home,
    // `true`: when home first appears, the podcast button is only shown if there is an unfinished episode.
    header: tabHeader({ initialIndex: SEARCH_GROUPS_INDEX, from: FEED }, true),
    testID: testIds.TABS_HOME,
    selectedEvent: appEvents.HOME_TAB_SELECTED,
  },
  {
    name: constants.GROUPS_TAB_STACK_NAME,
    screen: community.GroupsContainerWrapper,
    title: strings.groups.title,
    icon: images.icons.groupsIcon,
    Icon: QVTabBarGroupsIcon,
    header: tabHeader({ initialIndex: SEARCH_GROUPS_INDEX, from: DISCOVER }),
    testID: testIds.TABS_FORUMS,
    selectedEvent: appEvents.GROUPS_TAB_SELECTED,
  },
  {
    name: constants.MESSAGES_TAB_STACK_NAME,
    screen: MessagesStack,
    routes: MessagesStack.routes,
    title: strings.messages.title,
    icon: images.icons.messagesIcon,
    showBadge: true,
    header: { headerShown: false }, // the nested stack renders its own headers
    testID: testIds.TABS_MESSAGES,
    selectedEvent: appEvents.MESSAGES_TAB_SELECTED,
  },
  {
    name: constants.DISCOVER_TAB_STACK_NAME,
    screen: discover.DiscoverCategoryListContainerWrapper,
    title: strings.discover.title,
    icon: images.icons.discoverIcon,
    header: tabHeader({ initialIndex: SEARCH_DISCOVER_INDEX, from: DISCOVER }),
    testID: testIds.TABS_DISCOVER,
    selectedEvent: appEvents.DISCOVER_TAB_SELECTED,
  },
];

/**
 * Compared with the focused screen inside a tab. As long as a tab has no nested state, there is no
 * such name, and the bar stays visible.
 */
const screensWithoutTabBar = [
  'GroupFeedContainer',
  'GroupThreadContainer',
  'ChatContainer',
  'ChatContainerMessages',
];

/** Posts and chats need the space of the tab bar. */
const isTabBarVisible = (route: RouteProp<Screens>) =>
  !screensWithoutTabBar.includes(getFocusedRouteNameFromRoute(route) ?? '');

/** Emits which tab was pressed. If the home tab is focused, emits a "root selected" event first. */
async function onTabPress(focusedIndex: number | undefined, selectedEvent: string): Promise<void> {
  // The index is that of the tab focused before the press. Pressing Messages on home gives 0 and
  // sends both events; pressing it on Groups gives 1 and sends only the second. An undefined index
  // is treated like home.
  if (!focusedIndex) {
    // Awaited, so that the second event goes out only after this one was handled. If this one
    // fails, the second isn't sent and the caller logs the error.
    await QVDeepLinks.handleDeepLink({
      deeplink: appEvents.BOTTOM_TAB_ROOT_SELECTED,
      payload: selectedEvent,
    });
  }
  await QVDeepLinks.handleDeepLink({
    deeplink: appEvents.BOTTOM_TAB_SELECTED,
    payload: selectedEvent,
  });
}

/** The raised round button in the middle of the bar. */
const KindrelPostIcon = () => (
  <View style={styles.post}>
    <Image source={images.icons.plusNavIcon} style={styles.plus} />
  </View>
);

/** Enables the header buttons, which a form on the previous screen may have left disabled. */
const enableHeaderButtons = () =>
  notificationEventBus.trigger(
    constants.EVENT_UPDATE_NAV_BAR_BUTTON,
    false, // not disabled
    constants.NOTIFICATIONS_MENU_ID,
  );

/**
 * Lets the drawer handle certain back actions. Returning null tells React Navigation that this
 * router doesn't handle the action, so it is passed to the parent navigator. Otherwise the tabs
 * could consume it by going back to an earlier tab. Everything else goes to the original router.
 */
const leaveBackToDrawer = <S extends NavigationState, A extends NavigationAction>(
  router: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction: (state, action, options) =>
    isBackForDrawer(action) ? null : router.getStateForAction(state, action, options),
});

const Tab = createBottomTabNavigator<Screens>();
/**
 * A tab needs a component, even the post button, whose press never switches to it.
 */
const EmptyScreen = () => null;

function TabNavigator() {
  const {
    headerTitle,
    headerStyle,
    headerTitleAlign,
    headerTitleContainerStyle,
    headerRightContainerStyle,
  } = useHeaderOptions();
  const isNarrow = useIsNarrow();
  const { bottom } = useSafeAreaInsets();
  // The bar reaches the bottom edge of the screen, so the inset is added to its height: with an
  // inset of 34 it is 94 high, and 60 remain above the inset.
  const barStyle = { height: 60 + bottom, paddingTop: 4 };
  // The first call binds the table entry, the second is made by React Navigation with the current
  // route. The options are therefore worked out again when the screen inside a tab changes, which
  // hides the bar when a chat opens. `header` is spread before the test ID and bar style, so it
  // can't override those.
  const getTabOptions =
    ({ title, icon, Icon = QVTabBarIcon, showBadge, header, testID }: Tab) =>
    ({ route }: { route: RouteProp<Screens> }): BottomTabNavigationOptions => ({
      title,
      // React Navigation renders each icon twice, active and inactive. Hide one, so that its badge is read out only once.
      tabBarIcon: ({ color, focused }) => (
        <View aria-hidden={focused}>
          <Icon iconName={icon} tintColor={color} showBadge={showBadge} />
        </View>
      ),
      ...header,
      tabBarButtonTestID: testID,
      tabBarStyle: isTabBarVisible(route) ? barStyle : { display: 'none' },
    });
  // Split by position to make room for the post button: home and groups before it, messages and
  // discover after it.
  const [home, forums, ...otherTabs] = tabs.map((tab) => (
    <Tab.Screen
      key={tab.name}
      name={tab.name}
      component={tab.screen}
      options={getTabOptions(tab)}
      listeners={({ navigation }) => ({
        // Runs before the tab switches, so the index is still that of the previous tab. The press
        // isn't prevented, and switching doesn't wait for the events.
        tabPress: () => {
          onTabPress(navigation.getState()?.index, tab.selectedEvent).catch((error: unknown) =>
            console.warn('Failed to handle a tab press', error),
          );
        },
      })}
    />
  ));
  // With `lazy`, a tab renders when it is first opened. `pageFrame` wraps each tab's screen,
  // including its loading and error states.
  return (
    <Tab.Navigator
      UNSTABLE_router={leaveBackToDrawer}
      screenListeners={{ focus: enableHeaderButtons }}
      screenLayout={pageFrame}
      screenOptions={({ theme }) => ({
        lazy: true,
        tabBarHideOnKeyboard: isAndroid,
        tabBarLabelPosition: 'below-icon', // also in landscape
        tabBarActiveTintColor: theme.colors.primary,
        tabBarInactiveTintColor: theme.colors.text,
        headerTitleAlign,
        headerTitleContainerStyle,
        headerRightContainerStyle,
        // The color comes last in the styles, so the active or inactive tint applies. System text
        // scaling is capped at 1.2, which lets the size of 12 grow to 14.4 at most.
        tabBarLabel: ({ color, children }) => (
          <QVText
            numberOfLines={1}
            maxFontSizeMultiplier={1.2}
            style={[styles.label, isNarrow && styles.smallLabel, { color }]}
          >
            {children}
          </QVText>
        ),
        headerTitle,
        headerStyle,
        headerShadowVisible: false,
      })}
    >
      {home}
      {forums}
      <Tab.Screen
        name={constants.POSTS_TAB_STACK_NAME as string as RouteName}
        component={EmptyScreen}
        options={{
          title: strings.posts.title,
          tabBarIcon: KindrelPostIcon,
          tabBarStyle: barStyle,
          tabBarButtonTestID: testIds.TABS_POST,
        }}
        listeners={({ navigation }) => ({
          // Opens the composer over the current tab instead of switching tabs.
          tabPress: (event) => {
            // Without this, the navigator would switch to the empty screen behind the modal.
            event.preventDefault();
            // No tab has this name, so the action moves up to a parent navigator.
            navigation.navigate('PostToGroupModal');
          },
        })}
      />
      {otherTabs}
    </Tab.Navigator>
  );
}

/**
 * Attaches the routes to the component itself, the same shape that `MessagesStack` has: it can be
 * rendered as a screen and read as a list of routes. The post button isn't among them.
 */
export const TabNavigatorStack: Navigator<TabRoute> = Object.assign(TabNavigator, {
  routes: tabs.map(({ name, screen, routes }): RouteEntry<TabRoute> => ({ name, screen, routes })),
});

/**
 * `smallLabel` is applied on top of `label` on narrow screens and replaces only margin, width and
 * text size. The radius of `post` is half its side, which makes it a circle, and `bottom` lifts it
 * by 15.
 */
const styles = StyleSheet.create({
  label: {
    // Extends the label into the padding around it. On small phones, "Messages" would be cut off otherwise.
    marginHorizontal: -5,
    maxWidth: '120%',
    fontFamily: styleSheet.$fontPrimaryMedium,
    fontSize: 12,
    lineHeight: 16,
    flexShrink: 0, // browsers would cut off the bottom of large text
    textAlign: 'center',
  },
  smallLabel: { marginHorizontal: -10, maxWidth: '150%', fontSize: 8, lineHeight: 12 },
  post: {
    width: 48,
    height: 48,
    bottom: 15,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: constants.PRIMARY_COLOR,
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.08)',
  },
  plus: { width: 30, height: 30 },
});
