import { DrawerActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import { screens } from '@/config/screens';
import { useIsNarrow } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { narrowHeader } from '@/resources/sharedStyles';
import { testIds } from '@/resources/testIds';
import { goTo } from '@/services/navigation/goTo';
import { useAppSelector } from '@/store';
import { NavBarButton } from '../buttons/NavBarButton';
import { NavBarNotificationsButton } from '../buttons/NavBarNotificationsButton';
import { PodcastPlayerButton } from './PodcastPlayerButton';

const DRAWER_BUTTON = 62;

function DrawerButton() {
  const navigation = useNavigation();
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

type Search = {
  /** The part of the search screen that opens first. */
  initialIndex: number;
  /** The analytics source. */
  from: string;
};

function HeaderButtons({ search, isFirstShow }: { search: Search; isFirstShow?: boolean }) {
  const navigation = useNavigation();
  const isNarrow = useIsNarrow();
  /** The title makes way for the buttons, however many there are. */
  const makeRoom = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    navigation.setOptions(
      isNarrow
        ? narrowHeader
        : {
            headerLeftContainerStyle: { minWidth: DRAWER_BUTTON },
            headerTitleContainerStyle: { flexShrink: 1 },
            headerRightContainerStyle: { minWidth: layout.width },
          },
    );
  return (
    <View style={styles.buttons} onLayout={makeRoom}>
      {screens.searchEnabled && (
        <NavBarButton
          {...qvTestID(testIds.MESSAGES_SEARCH_BUTTON)}
          aria-label="Search"
          icon={images.icons.magnifyingGlass}
          onPress={() => goTo('SearchContainer', search)}
          containerStyle={styles.close}
        />
      )}
      <PodcastPlayerButton isFirstShow={isFirstShow} />
      <NavBarNotificationsButton onPress={() => goTo('GroupNotificationsModal')} />
    </View>
  );
}

/** What the headers of the tabs have in common: the drawer at the left; search, player and bell at the right. */
export const tabHeader = (search: Search, isFirstShow?: boolean) => ({
  headerLeft: () => <DrawerButton />,
  headerRight: () => <HeaderButtons search={search} isFirstShow={isFirstShow} />,
});

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', alignItems: 'center' },
  close: { paddingHorizontal: 10 },
});
