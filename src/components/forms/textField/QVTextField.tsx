import { Image, type ImageProps } from '@/platform/Image';
import { useEffect, useId, useImperativeHandle, useRef, useState, type Ref } from 'react';
import {
  ActivityIndicator,
  Platform,
  Pressable,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { useStyleVariables, useTheme } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVText } from '../../QVText';
import { FieldButton } from './FieldButton';
import { FieldFrame, type FrameProps } from './FieldFrame';
import { useFieldStyles } from './fieldStyles';
import { PasswordEye } from './PasswordEye';
import { useKeyboardType } from './useKeyboardType';

export type TextFieldHandle = { focus: () => void; blur: () => void };

type Props = FrameProps &
  Omit<TextInputProps, 'style' | 'onPress'> & {
    ref?: Ref<TextFieldHandle>;
    label?: string;
    /** Takes the label's place once the field was focused or typed into. */
    altLabel?: string;
    /** False: the label stands inside the field and leaves when the field has the focus or text. */
    showLabelOnFocus?: boolean;
    fontSize?: number;
    disabled?: boolean;
    /** Marks a field that has to be filled, once it is. */
    indicateRequired?: boolean;

    /** An arrow shows that there is something to choose from. */
    isDropdown?: boolean;
    /** Makes the field one button, such as for opening what it offers. */
    onPress?: () => void;

    isSearch?: boolean;
    showClearButton?: boolean;
    onClearButtonPressed?: () => void;

    isLocation?: boolean;
    isLocationSet?: boolean;
    /** The position is being looked for. */
    animateLocation?: boolean;
    onLocationPress?: () => void;

    /** Offers to show the password. Forms pass its length: there is nothing to show while it is empty. */
    isPassword?: unknown;
    passwordVisible?: boolean;
    onPasswordPress?: () => void;
  };

/** Browsers need to be told to let a field grow with its lines. */
const growing = Platform.OS === 'web' ? ({ fieldSizing: 'content' } as TextStyle) : null;
/** Browsers without `field-sizing`, such as many versions of Safari, would show two lines of a long text. */
const fixedRows =
  Platform.OS === 'web' && !CSS.supports('field-sizing', 'content') ? { rows: 5 } : null;

/** The labelled field of every form. */
export function QVTextField({
  ref,
  label = '',
  altLabel,
  showLabelOnFocus = true,
  fontSize = 16,
  disabled = false,
  indicateRequired = false,
  isDropdown = false,
  onPress,
  isSearch = false,
  showClearButton = false,
  onClearButtonPressed,
  isLocation = false,
  isLocationSet,
  animateLocation = false,
  onLocationPress,
  isPassword,
  passwordVisible = false,
  onPasswordPress,
  labelHeight,
  style,
  containerStyle,
  help,
  error,
  errorFontSize,
  titleTextStyle,
  value = '',
  editable = true,
  keyboardType,
  onChangeText,
  onFocus,
  onBlur,
  ...inputProps
}: Props) {
  const styles = useFieldStyles();
  const colors = useStyleVariables();
  const theme = useTheme();
  const input = useRef<TextInput>(null);
  const keyboard = useKeyboardType(input, keyboardType);
  const messageId = useId();
  const [isFocused, setIsFocused] = useState(false);
  const [wasUsed, setWasUsed] = useState(false);

  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
  }));

  const isFirst = useRef(inputProps.autoFocus);
  useEffect(() => {
    if (Platform.OS !== 'web' || !isFirst.current) return;
    // Browsers would begin before what is there already.
    const field = input.current as unknown as HTMLTextAreaElement;
    field.setSelectionRange(field.value.length, field.value.length);
  }, []);

  // Forms also hear of a text that they set themselves.
  const lastValue = useRef(value);
  const lastText = useRef(value);
  const report = (text: string) => {
    lastText.current = text;
    if (text) setWasUsed(true);
    onChangeText?.(text);
  };
  useEffect(() => {
    const isNew = value !== lastValue.current && value !== lastText.current;
    lastValue.current = value;
    if (isNew) report(value);
  });

  const isTypedInto = editable && !disabled && !onPress;
  const shownLabel = (wasUsed && altLabel) || label;
  const isLabelInside = !showLabelOnFocus && !isFocused && value === '';

  const icon = (source: ImageProps['source'], tint: string, place?: StyleProp<ViewStyle>) => (
    <View style={[place, { pointerEvents: 'none' }]}>
      <Image source={source} tintColor={tint} style={styles.icon} />
    </View>
  );
  const text = [styles.input, { fontSize }, style];
  const frame = {
    ...{ labelHeight, style, containerStyle, help, error, errorFontSize, titleTextStyle },
    ...{ messageId, isFocused },
    label: showLabelOnFocus ? shownLabel : undefined,
    isFilled: indicateRequired && value !== '',
    isDisabled: disabled,
  };

  const pin =
    isLocationSet === true ? images.profile.locationIconFilled : images.profile.locationIcon;

  // What is chosen elsewhere is read, not typed: the whole field is one button, here or around it.
  if (!isTypedInto && (isDropdown || onPress)) {
    const { testID, accessible, accessibilityLabel } = inputProps;
    const content = (isPressed: boolean) => (
      <FieldFrame {...frame} isPressed={isPressed}>
        <QVText
          numberOfLines={inputProps.multiline ? undefined : 1}
          style={[text, styles.readText, !value && styles.placeholder]}
        >
          {value || inputProps.placeholder || (isLabelInside ? shownLabel : ' ')}
        </QVText>
        {isLocation && icon(pin, colors.$grayIcon, styles.arrow)}
        {isDropdown && icon(images.icons.downArrow, colors.$primary, styles.arrow)}
      </FieldFrame>
    );
    if (!onPress) {
      return (
        <View {...{ testID, accessible, accessibilityLabel }} style={{ pointerEvents: 'none' }}>
          {content(false)}
        </View>
      );
    }
    return (
      <Pressable
        role="button"
        {...{ testID, accessible }}
        aria-label={[shownLabel, value].filter(Boolean).join(', ')}
        accessibilityHint={error || help}
        {...{ 'aria-describedby': messageId }}
        disabled={disabled}
        onPress={onPress}
      >
        {({ pressed }) => content(pressed)}
      </Pressable>
    );
  }

  return (
    <FieldFrame {...frame}>
      {isSearch && icon(images.icons.search, colors.$grayIcon, styles.searchIcon)}
      <TextInput
        enablesReturnKeyAutomatically
        keyboardAppearance={theme}
        selectionColor={colors.$primary}
        placeholderTextColor={colors.$feedHeaderSecondaryText}
        {...(inputProps.multiline && fixedRows)}
        {...inputProps}
        {...(isLabelInside && { placeholder: shownLabel })}
        // These two are for browsers; phones speak the hint.
        {...{ 'aria-describedby': messageId, 'aria-invalid': Boolean(error) }}
        ref={input}
        aria-label={shownLabel || inputProps.accessibilityLabel}
        accessibilityHint={error || help}
        value={value}
        editable={isTypedInto}
        keyboardType={keyboard}
        onChangeText={report}
        onFocus={(event) => {
          setIsFocused(true);
          setWasUsed(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        style={[text, inputProps.multiline && [styles.lines, growing]]}
      />
      {isDropdown && icon(images.icons.downArrow, colors.$primary, styles.arrow)}
      {isLocation && animateLocation && (
        <View style={styles.button}>
          <ActivityIndicator
            size="small"
            color={colors.$grayIcon}
            accessibilityLabel="Finding your location"
          />
        </View>
      )}
      {isLocation && !animateLocation && (
        <FieldButton
          label="Use my location"
          onPress={onLocationPress}
          {...qvTestID(testIds.SIGN_UP_GPS_BUTTON)}
        >
          {icon(pin, colors.$grayIcon)}
        </FieldButton>
      )}
      {(isSearch || showClearButton) && value !== '' && (
        <FieldButton
          label={strings.search.clear}
          onPress={() => {
            onClearButtonPressed?.();
            input.current?.focus();
          }}
        >
          {icon(images.icons.searchClear, colors.$grayIcon)}
        </FieldButton>
      )}
      {Boolean(isPassword) && (
        <FieldButton
          label={passwordVisible ? 'Hide password' : 'Show password'}
          onPress={onPasswordPress}
        >
          <PasswordEye selected={passwordVisible} />
        </FieldButton>
      )}
    </FieldFrame>
  );
}
