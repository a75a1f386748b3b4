/*
 * Renders a controlled text field between a magnifying glass and a clear button, and manages when
 * it has the focus. The text lives in the parent: typing and clearing both go out through
 * `onChangeText` and come back as `value`. The delayed focus on opening and the `blur` handle
 * share one flag, `skipAutoFocus`. It goes from false to true and is not reset, so once the field
 * has been focused or blurred through the handle, the delayed focus does nothing.
 */
import { useImperativeHandle, useRef, type Ref } from 'react';
import {
  TextInput,
  View,
  type StyleProp,
  type ViewStyle,
  type TextInputInstance,
} from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { useFocusOnOpening } from '@/components/forms/useFocusOnOpening';
import { keepFocus } from '@/platform/browser/keepFocus';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables, useTheme } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

export interface SearchBoxHandle {
  /** Removes the focus, and cancels a pending `autoFocus`. */
  blur: () => void;
}

interface Props {
  ref?: Ref<SearchBoxHandle>;
  /**
   * The clear button shows while this isn't empty. Typing stops at 170 characters, which at three
   * bytes each make 510 and so stay within the 512 allowed.
   */
  value: string;
  /**
   * Also read out as the field's accessible name, so it has to make sense as a label.
   */
  placeholder?: string;
  /** Focuses the field once the page has opened. */
  autoFocus?: boolean;
  /**
   * Called with an empty string when the member taps the clear button.
   */
  onChangeText: (text: string) => void;
  /** Called for the keyboard's search key. */
  onSubmit: () => void;
  onFocus?: () => void;
  onBlur?: () => void;
  /** Called when the Tab key is about to move the focus out of the field. */
  onTabKey?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The service refuses queries of more than 512 bytes. A character can take three. */
const MAX_QUERY_LENGTH = 170;

/** Search field with a clear button. */
export function SearchBox({
  ref,
  value,
  placeholder = strings.search.placeholderAll,
  autoFocus = true,
  onChangeText,
  onSubmit,
  onFocus,
  onBlur,
  onTabKey,
  style,
}: Props) {
  const styles = useStyles();
  const theme = useTheme();
  // Needed as plain values because they are passed as props, outside `createStyles`.
  const { $feedHeaderSecondaryText, $primary } = useStyleVariables();
  const input = useRef<TextInputInstance>(null);
  // `autoFocus` is delayed. It is skipped if the member has already used the field.
  const skipAutoFocus = useRef(!autoFocus);
  // Without a dependency list, the handle is rebuilt after each render. That is harmless, as
  // `blur` works only through refs.
  useImperativeHandle(ref, () => ({
    blur() {
      // Blurring alone isn't enough: if the page is still opening, the delayed focus would come
      // afterwards and bring the keyboard back.
      skipAutoFocus.current = true;
      input.current?.blur();
    },
  }));
  useFocusOnOpening(() => {
    // The flag is read when the page has opened, not when it renders, so anything that happened in
    // between counts.
    if (!skipAutoFocus.current) input.current?.focus();
  });
  return (
    <View style={[styles.box, style]}>
      <Image
        source={images.icons.magnifyingGlass}
        tintColor={$feedHeaderSecondaryText}
        style={styles.icon}
      />
      <TextInput
        ref={input}
        value={value}
        maxLength={MAX_QUERY_LENGTH}
        placeholder={placeholder}
        placeholderTextColor={$feedHeaderSecondaryText}
        selectionColor={$primary}
        keyboardAppearance={theme}
        aria-label={placeholder}
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        autoComplete="off"
        clearButtonMode="never"
        underlineColorAndroid="transparent"
        enterKeyHint="search"
        maxFontSizeMultiplier={1.5}
        onChangeText={onChangeText}
        onSubmitEditing={onSubmit}
        onFocus={() => {
          // Whatever caused the focus, the delayed one is now pointless, and could pull the member
          // back after leaving the field.
          skipAutoFocus.current = true;
          onFocus?.();
        }}
        onBlur={onBlur}
        onKeyPress={({ nativeEvent }) => nativeEvent.key === 'Tab' && onTabKey?.()}
        style={styles.input}
      />
      {value ? (
        <IconButton
          {...keepFocus}
          label="Clear search"
          icon={images.icons.searchClear}
          size={18}
          tintColor={$feedHeaderSecondaryText}
          onPress={() => {
            // Clearing keeps or returns the focus, so that the member can type a new query right
            // away.
            input.current?.focus();
            onChangeText('');
          }}
          style={styles.clear}
        />
      ) : null}
    </View>
  );
}

const useStyles = createStyles({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 38,
    paddingLeft: 12,
    borderRadius: 19,
    backgroundColor: '$grayLightBackground',
  },
  icon: { width: 18, height: 18 },
  input: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    paddingVertical: 8,
    paddingHorizontal: 8,
    fontFamily: '$fontPrimary',
    fontSize: 16,
    color: '$defaultText',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  clear: { marginVertical: -3 },
});
