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
  type TextInputInstance,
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
import { useLabelId } from './useLabelId';

export type TextFieldHandle = { focus: () => void; blur: () => void };

type Props = FrameProps &
  Omit<TextInputProps, 'style' | 'onPress'> & {
    ref?: Ref<TextFieldHandle>;
    label?: string;
    /** Replaces the label once the field was focused or filled. */
    altLabel?: string;
    /** If false, the label is shown inside the field, but only while the field is empty and not focused. */
    showLabelOnFocus?: boolean;
    fontSize?: number;
    disabled?: boolean;
    /** Marks the field as done: its label and border get the primary colour once it is filled. */
    indicateRequired?: boolean;

    /** Shows a down arrow. */
    isDropdown?: boolean;
    /** Turns the whole field into a button, for example to open a list of options. */
    onPress?: () => void;

    isSearch?: boolean;
    showClearButton?: boolean;
    onClearButtonPressed?: () => void;

    isLocation?: boolean;
    isLocationSet?: boolean;
    /** Shows a loading indicator while the location is being determined. */
    animateLocation?: boolean;
    onLocationPress?: () => void;

    /** Shows a button to reveal the password. Forms pass the password's length, so that an empty field has no button. */
    isPassword?: unknown;
    passwordVisible?: boolean;
    onPasswordPress?: () => void;
  };

/** Makes a multi-line field grow with its text in browsers. */
const autoGrow = Platform.OS === 'web' ? ({ fieldSizing: 'content' } as TextStyle) : null;
/** Browsers without `field-sizing`, such as many versions of Safari, would only show two lines of a long text. */
const fixedRows =
  Platform.OS === 'web' && !CSS.supports('field-sizing', 'content') ? { rows: 5 } : null;

/** Labelled text field for all forms. */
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
  const input = useRef<TextInputInstance>(null);
  const keyboard = useKeyboardType(input, keyboardType);
  const labelId = useLabelId();
  const messageId = useId();
  const [isFocused, setIsFocused] = useState(false);
  const [wasUsed, setWasUsed] = useState(false);

  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
  }));

  const hasAutoFocus = useRef(inputProps.autoFocus);
  useEffect(() => {
    if (Platform.OS !== 'web' || !hasAutoFocus.current) return;
    // Browsers would place the cursor before the existing text.
    const field = input.current as unknown as HTMLTextAreaElement;
    field.setSelectionRange(field.value.length, field.value.length);
  }, []);

  // `onChangeText` is also called for texts that the form sets itself.
  const previousValue = useRef(value);
  const lastReportedText = useRef(value);
  const reportText = (text: string) => {
    lastReportedText.current = text;
    if (text) setWasUsed(true);
    onChangeText?.(text);
  };
  useEffect(() => {
    const isSetByForm = value !== previousValue.current && value !== lastReportedText.current;
    previousValue.current = value;
    if (isSetByForm) reportText(value);
  });

  const isEditable = editable && !disabled && !onPress;
  const shownLabel = (wasUsed && altLabel) || label;
  const isLabelInside = !showLabelOnFocus && !isFocused && value === '';

  const renderIcon = (
    source: ImageProps['source'],
    iconColor: string,
    iconStyle?: StyleProp<ViewStyle>,
  ) => (
    <View style={[iconStyle, { pointerEvents: 'none' }]}>
      <Image source={source} tintColor={iconColor} style={styles.icon} />
    </View>
  );
  const textStyle = [styles.input, { fontSize }, style];
  const frameProps = {
    ...{ labelHeight, style, containerStyle, help, error, errorFontSize, titleTextStyle },
    ...{ messageId, isFocused },
    label: showLabelOnFocus ? shownLabel : undefined,
    isFilled: indicateRequired && value !== '',
    isDisabled: disabled,
  };

  const locationIcon =
    isLocationSet === true ? images.profile.locationIconFilled : images.profile.locationIcon;

  // The value is chosen elsewhere, not typed. With `onPress`, the field is a button. Without it, the field ignores taps,
  // because its parent handles them.
  if (!isEditable && (isDropdown || onPress)) {
    const { testID, accessible, accessibilityLabel } = inputProps;
    const renderContent = (isPressed: boolean) => (
      <FieldFrame {...frameProps} isPressed={isPressed}>
        <QVText
          numberOfLines={inputProps.multiline ? undefined : 1}
          style={[textStyle, styles.readOnlyText, !value && styles.placeholder]}
        >
          {value || inputProps.placeholder || (isLabelInside ? shownLabel : ' ')}
        </QVText>
        {isLocation && renderIcon(locationIcon, colors.$grayIcon, styles.arrow)}
        {isDropdown && renderIcon(images.icons.downArrow, colors.$primary, styles.arrow)}
      </FieldFrame>
    );
    if (!onPress) {
      return (
        <View {...{ testID, accessible, accessibilityLabel }} style={{ pointerEvents: 'none' }}>
          {renderContent(false)}
        </View>
      );
    }
    return (
      <Pressable
        role="button"
        {...{ testID, accessible }}
        aria-label={[shownLabel, value || inputProps.placeholder].filter(Boolean).join(', ')}
        accessibilityHint={error || help}
        {...{ 'aria-describedby': messageId }}
        disabled={disabled}
        onPress={onPress}
      >
        {({ pressed }) => renderContent(pressed)}
      </Pressable>
    );
  }

  return (
    <FieldFrame {...frameProps} labelId={labelId}>
      {isSearch && renderIcon(images.icons.search, colors.$grayIcon, styles.searchIcon)}
      <TextInput
        enablesReturnKeyAutomatically
        keyboardAppearance={theme}
        selectionColor={colors.$primary}
        placeholderTextColor={colors.$feedHeaderSecondaryText}
        {...(inputProps.multiline && fixedRows)}
        {...inputProps}
        {...(isLabelInside && { placeholder: shownLabel })}
        // These two are for browsers. Phones read out the `accessibilityHint` below instead.
        {...{ 'aria-describedby': messageId, 'aria-invalid': Boolean(error) }}
        ref={input}
        aria-label={shownLabel || inputProps.accessibilityLabel}
        accessibilityLabelledBy={value ? labelId : undefined}
        accessibilityHint={error || help}
        value={value}
        editable={isEditable}
        keyboardType={keyboard}
        onChangeText={reportText}
        onFocus={(event) => {
          setIsFocused(true);
          setWasUsed(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        style={[textStyle, inputProps.multiline && [styles.multiline, autoGrow]]}
      />
      {isDropdown && renderIcon(images.icons.downArrow, colors.$primary, styles.arrow)}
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
          {renderIcon(locationIcon, colors.$grayIcon)}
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
          {renderIcon(images.icons.searchClear, colors.$grayIcon)}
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
