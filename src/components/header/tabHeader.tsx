/*
 * Builds the left and right header slots of a tab as render functions for the navigator. The
 * buttons get what they need from navigation and the store. After each layout of the right-hand
 * buttons, their measured width goes through `centerTitle` into the navigation options, which
 * position the title. That width can't be a constant, because the search and podcast buttons may
 * be absent.
 */
import { DrawerActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, useWindowDimensions, View, type LayoutChangeEvent } from 'react-native';
import { screens } from '@/config/screens';
import { useIsNarrow } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { narrowHeaderOptions } from '@/resources/sharedStyles';
import { testIds } from '@/resources/testIds';
import { goTo } from '@/services/navigation/goTo';
import { useAppSelector } from '@/store';
import { NavBarButton } from '../buttons/NavBarButton';
import { NavBarNotificationsButton } from '../buttons/NavBarNotificationsButton';
import { centerTitle } from './centerTitle';
import { PodcastPlayerButton } from './PodcastPlayerButton';

/**
 * The drawer button isn't measured, so this has to be kept in step with its real width. With a
 * header 390 wide and 150 of buttons on the right, `centerTitle` lets both sides start at 150,
 * although this one needs only 62.
 */
const DRAWER_BUTTON_WIDTH = 62;

function DrawerButton() {
  const navigation = useNavigation();
  // Undefined if the user has no photos; the button then gets no avatar.
  const photo = useAppSelector(({ user }) => user.photos[0]);
  return (
    <NavBarButton
      {...qvTestID(testIds.NAV_MENU_BUTTON)}
      aria-label="Menu"
      avatar={photo}
      onPress={() => navigation.dispatch(DrawerActions.openDrawer())}
    />
  );
}

type SearchParams = {
  /** Index of the search tab that opens first. */
  initialIndex: number;
  /** Source for analytics. */
  from: string;
};

function HeaderButtons({
  search,
  isFirstHomeView,
}: {
  search: SearchParams;
  /**
   * Only passed on to `PodcastPlayerButton`, which reads it for its initial state. Changing it
   * later has no effect on a mounted button.
   */
  isFirstHomeView?: boolean;
}) {
  const navigation = useNavigation();
  const isNarrow = useIsNarrow();
  const { width: windowWidth } = useWindowDimensions();
  /** Limits the title to the space that the buttons leave. */
  const adjustTitleWidth = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    navigation.setOptions(
      isNarrow ? narrowHeaderOptions : centerTitle(windowWidth, DRAWER_BUTTON_WIDTH, layout.width),
    );
  // The layout event also fires when the podcast button appears later, since the row gets wider,
  // and the title is then adjusted again.
  return (
    <View style={styles.buttons} onLayout={adjustTitleWidth}>
      {screens.searchEnabled && (
        <NavBarButton
          {...qvTestID(testIds.MESSAGES_SEARCH_BUTTON)}
          aria-label="Search"
          icon={images.icons.magnifyingGlass}
          onPress={() => goTo('SearchContainer', search)}
          containerStyle={styles.compact}
        />
      )}
      <PodcastPlayerButton isFirstHomeView={isFirstHomeView} />
      <NavBarNotificationsButton onPress={() => goTo('GroupNotificationsModal')} />
    </View>
  );
}

/** Header options of all tabs: drawer button on the left; search, podcast player and notifications on the right. */
export const tabHeader = (search: SearchParams, isFirstHomeView?: boolean) => ({
  headerLeft: () => <DrawerButton />,
  headerRight: () => <HeaderButtons search={search} isFirstHomeView={isFirstHomeView} />,
});

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', alignItems: 'center' },
  compact: { paddingHorizontal: 10 },
});
