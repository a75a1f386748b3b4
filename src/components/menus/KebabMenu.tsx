/*
 * Shows a button that opens a popover menu next to it and runs the chosen item's action. Pressing
 * the button measures its place in the window, and storing that layout is what mounts the modal
 * with the popover. While the menu is open, the button is measured again if the window changes or
 * the keyboard hides, so that the menu follows it. Closing runs the other way: the popover
 * animates out, the layout is cleared, and then the action runs.
 */
import { Image } from '@/platform/Image';
import { KeyboardEvents } from '@/components/forms/keyboardViews';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Platform,
  Pressable,
  ScrollView,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
  type ViewInstance,
} from 'react-native';
import { Modal } from '@/platform/Modal';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { KebabMenuItem } from '@/services/members/postMenu';
import { Backdrop } from '../overlays/Backdrop';
import type { Layouts } from './computeProperties';
import { PopoverRenderer, type PopoverHandle } from './PopoverRenderer';

interface Props {
  menuItems?: readonly KebabMenuItem[];
  /**
   * Called on each press of the button, before it is measured and thus before the menu appears.
   */
  onPressKebabMenu?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Button with three dots that opens a menu. Renders nothing if the menu is empty. */
export function KebabMenu({ menuItems = [], onPressKebabMenu, style }: Props) {
  const styles = useStyles();
  const { $feedHeaderSecondaryText } = useStyleVariables();
  const button = useRef<ViewInstance>(null);
  const popover = useRef<PopoverHandle>(null);
  // Undefined while the menu is closed. There is no separate open flag.
  const [buttonLayout, setButtonLayout] = useState<Layouts['triggerLayout']>();
  // A ref, because a second tap can arrive before the next render, when state would still hold the
  // old value.
  const isClosing = useRef(false);
  const { width, height } = useWindowDimensions();

  // The first two values are relative to the parent view. The menu is placed in the window, so it
  // needs the last two. The result arrives in a callback, possibly after the menu's state has
  // changed.
  const measureButton = (onMeasured: (layout: Layouts['triggerLayout']) => void) =>
    button.current?.measure((_x, _y, buttonWidth, buttonHeight, x, y) =>
      onMeasured({ x, y, width: buttonWidth, height: buttonHeight }),
    );
  const followButton = useEffectEvent(() => {
    // The menu may have closed by the time the button is measured.
    if (buttonLayout) measureButton((layout) => setButtonLayout((previous) => previous && layout));
  });
  // Opening the menu closes the keyboard, which may move the button. In browsers, the window's size changes instead of the event.
  useEffect(() => followButton(), [width, height]);
  // The effect below depends on this boolean and not on the layout, so a new measurement doesn't
  // remove and add the listener again.
  const isOpen = buttonLayout !== undefined;
  useEffect(() => {
    if (!isOpen) return undefined;
    const subscription = KeyboardEvents.addListener('keyboardDidHide', () => followButton());
    return () => subscription.remove();
  }, [isOpen]);
  // Must stay below the hooks. The items can change between renders, and React needs the same
  // hooks in the same order each time.
  if (menuItems.length === 0) return null;

  const open = () => {
    onPressKebabMenu?.();
    measureButton(setButtonLayout);
  };
  /** Closes the menu, then runs the chosen item's action. Ignores further taps in the meantime. */
  const close = async (item?: KebabMenuItem) => {
    if (isClosing.current) return;
    isClosing.current = true;
    // Waits while the popover is still mounted, because clearing the layout first would remove it
    // before it could animate.
    await popover.current?.close();
    // The component stays mounted after closing, so without this reset the menu could be opened
    // again but not closed.
    isClosing.current = false;
    setButtonLayout(undefined);
    // The backdrop and the back button pass no item, so they only close the menu.
    item?.action();
  };

  // In a wide browser window, the app is a column in the middle.
  const columnWidth = Platform.OS === 'web' ? Math.min(width, phoneColumnWidth) : width;
  // The button is measured from the window's edge, but the popover is placed inside the column.
  // With a window of 1200 and a column of 500, `x` is 350, and a button at 800 lies at 450 in the
  // column. The view around the popover is shifted by the same `x`, so both must change together.
  const windowLayout = { x: (width - columnWidth) / 2, y: 0, width: columnWidth, height };
  return (
    <View style={[styles.container, style]}>
      <Pressable
        ref={button}
        role="button"
        aria-label="More"
        aria-expanded={buttonLayout !== undefined}
        onPress={open}
        style={styles.button}
        {...qvTestID(testIds.KEBAB_MENU_BUTTON)}
      >
        {({ pressed }) => (
          <View style={[styles.background, pressed && styles.pressed]}>
            <Image
              source={images.icons.kebab}
              tintColor={$feedHeaderSecondaryText}
              accessible={false}
              style={styles.icon}
            />
          </View>
        )}
      </Pressable>
      {buttonLayout && (
        <Modal
          label="More"
          transparent
          statusBarTranslucent
          navigationBarTranslucent
          animationType="none"
          onRequestClose={() => void close()}
        >
          <Backdrop onPress={() => void close()} />
          <View style={[styles.window, { left: windowLayout.x, width: columnWidth, height }]}>
            <PopoverRenderer
              ref={popover}
              layouts={{ windowLayout, triggerLayout: buttonLayout }}
              placement="bottom"
            >
              <ScrollView
                role="menu"
                style={{ maxWidth: columnWidth - 48, maxHeight: height * 0.6 }}
                {...qvTestID(testIds.KEBAB_MENU_OPTIONS)}
                accessible={false}
              >
                {menuItems.map((item, index) => (
                  <Pressable
                    key={item.label}
                    role="menuitem"
                    onPress={() => void close(item)}
                    style={({ pressed }) => [
                      styles.option,
                      index === menuItems.length - 1 && styles.last,
                      pressed && styles.pressed,
                    ]}
                    {...qvTestID(item.testId)}
                  >
                    <QVText style={styles.label}>{item.label}</QVText>
                  </Pressable>
                ))}
              </ScrollView>
            </PopoverRenderer>
          </View>
        </Modal>
      )}
    </View>
  );
}

/**
 * The visible circle is 20 + 2 * 6 = 32 wide, while the button around it reacts to taps on at
 * least 44 by 44. `window` lets taps beside the menu through to the backdrop.
 */
const useStyles = createStyles({
  container: { alignItems: 'flex-start' },
  button: { minWidth: 44, minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
  background: { padding: 6, borderRadius: 16 },
  pressed: { backgroundColor: '$extraLightBlueGray' },
  icon: { width: 20, height: 20, transform: [{ rotate: '90deg' }] },
  window: { position: 'absolute', top: 0, pointerEvents: 'box-none' },
  option: { padding: 16, borderBottomWidth: 1, borderColor: '$extraLightBlueGray' },
  last: { borderBottomWidth: 0 },
  label: { fontSize: 14, lineHeight: 16, color: '$defaultText' },
});
