import {
  createBottomTabNavigator,
  type BottomTabNavigationOptions,
} from '@react-navigation/bottom-tabs';
import { getFocusedRouteNameFromRoute, type RouteProp } from '@react-navigation/native';
import { Image, type ImageProps } from 'expo-image';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { QVTabBarGroupsIcon, QVTabBarIcon } from '@/components/tabBar/QVTabBarIcon';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import type { RouteName, Screens } from '@/services/navigation/routes';
import { useHeaderOptions, type Entry, type Navigator } from './createStack';
import { MessagesStack } from './messagesStack';
import { screens } from './screenTable';

type TabName = 'HomeFeedStack' | 'GroupsStack' | 'MessagesStack' | 'DiscoverStack';

type Tab = {
  name: TabName;
  screen: ComponentType;
  routes?: Entry[];
  title: string;
  icon: ImageProps['source'];
  Icon?: typeof QVTabBarIcon;
  showBadge?: boolean;
  headerShown?: boolean;
  testID: string;
  selection: string;
};

const tabs: Tab[] = [
  {
    name: constants.HOME_FEED_TAB_STACK_NAME,
    screen: screens.HomeFeedContainerWrapper,
    title: strings.feed.title,
    icon: images.icons.home,
    testID: testIds.TABS_HOME,
    selection: appEvents.HOME_TAB_SELECTED,
  },
  {
    name: constants.GROUPS_TAB_STACK_NAME,
    screen: screens.GroupsContainerWrapper,
    title: strings.groups.title,
    icon: images.icons.groupsIcon,
    Icon: QVTabBarGroupsIcon,
    testID: testIds.TABS_FORUMS,
    selection: appEvents.GROUPS_TAB_SELECTED,
  },
  {
    name: constants.MESSAGES_TAB_STACK_NAME,
    screen: MessagesStack,
    routes: MessagesStack.routes,
    title: strings.messages.title,
    icon: images.icons.messagesIcon,
    showBadge: true,
    headerShown: false, // its stack draws the headers
    testID: testIds.TABS_MESSAGES,
    selection: appEvents.MESSAGES_TAB_SELECTED,
  },
  {
    name: constants.DISCOVER_TAB_STACK_NAME,
    screen: screens.DiscoverCategoryListContainerWrapper,
    title: strings.discover.title,
    icon: images.icons.discoverIcon,
    testID: testIds.TABS_DISCOVER,
    selection: appEvents.DISCOVER_TAB_SELECTED,
  },
];

const screensWithoutBar = [
  'GroupFeedContainer',
  'GroupThreadContainer',
  'ChatContainer',
  'ChatContainerMessages',
];

/** A conversation needs the room that the bar takes. */
const isBarVisible = (route: RouteProp<Screens>) =>
  !screensWithoutBar.includes(getFocusedRouteNameFromRoute(route) ?? '');

/** Tells the tabs which one is pressed; first that a root is shown, when the home tab is in front. */
async function onTabPress(focusedPosition: number | undefined, selection: string): Promise<void> {
  if (!focusedPosition) {
    await QVDeepLinks.handleDeepLink({
      deeplink: appEvents.BOTTOM_TAB_ROOT_SELECTED,
      payload: selection,
    });
  }
  await QVDeepLinks.handleDeepLink({ deeplink: appEvents.BOTTOM_TAB_SELECTED, payload: selection });
}

/** The raised round button in the middle of the bar. */
const KindrelPostIcon = () => (
  <View style={styles.post}>
    <Image source={images.icons.plusNavIcon} style={styles.plus} />
  </View>
);

const Tab = createBottomTabNavigator<Screens>();
const Nothing = () => null;

function TabBar() {
  const header = useHeaderOptions();
  const optionsOf =
    ({ title, icon, Icon = QVTabBarIcon, showBadge, headerShown = true, testID }: Tab) =>
    ({ route }: { route: RouteProp<Screens> }): BottomTabNavigationOptions => ({
      title,
      tabBarIcon: ({ color }) => <Icon iconName={icon} tintColor={color} showBadge={showBadge} />,
      headerShown,
      tabBarAccessibilityLabel: title,
      tabBarButtonTestID: testID,
      tabBarStyle: isBarVisible(route) ? undefined : { display: 'none' },
    });
  const [home, forums, ...others] = tabs.map((tab) => (
    <Tab.Screen
      key={tab.name}
      name={tab.name}
      component={tab.screen}
      options={optionsOf(tab)}
      listeners={({ navigation }) => ({
        tabPress: () => {
          onTabPress(navigation.getState()?.index, tab.selection).catch((error: unknown) =>
            console.warn('A tab press was not told', error),
          );
        },
      })}
    />
  ));
  return (
    <Tab.Navigator
      screenOptions={({ theme }) => ({
        lazy: true,
        tabBarHideOnKeyboard: isAndroid,
        tabBarActiveTintColor: theme.colors.primary,
        tabBarInactiveTintColor: theme.colors.text,
        headerTitleAlign: 'center',
        headerTitleStyle: header.headerTitleStyle,
        headerStyle: header.headerStyle,
      })}
    >
      {home}
      {forums}
      <Tab.Screen
        name={constants.POSTS_TAB_STACK_NAME as RouteName}
        component={Nothing}
        options={{
          title: strings.posts.title,
          tabBarIcon: KindrelPostIcon,
          tabBarAccessibilityLabel: strings.posts.title,
          tabBarButtonTestID: testIds.TABS_POST,
        }}
        listeners={({ navigation }) => ({
          // The composer opens over the tab that was in front, which stays there.
          tabPress: (event) => {
            event.preventDefault();
            navigation.navigate('PostToGroupModal');
          },
        })}
      />
      {others}
    </Tab.Navigator>
  );
}

export const TabNavigatorStack: Navigator = Object.assign(TabBar, {
  routes: tabs.map(({ name, screen, routes }): Entry => ({ name, screen, routes })),
});

const styles = StyleSheet.create({
  post: {
    width: 48,
    height: 48,
    marginBottom: 15,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: constants.PRIMARY_COLOR,
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.08)',
  },
  plus: { width: 30, height: 30 },
});
