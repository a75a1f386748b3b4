/*
 * Renders a labelled text field with a help button, and below it a suggested username if the typed
 * one is taken. The parent holds the text, the result of the check and the messages; only the
 * focus is kept here, to pass it to the frame. Typing, submitting and pressing the suggestion are
 * all reported through callbacks. Label and error message are tied to the input by ids that the
 * frame and the input share.
 */
import { Image } from '@/platform/Image';
import { useId, useRef, useState } from 'react';
import { Pressable, TextInput, View, type TextInputInstance } from 'react-native';
import { createStyles, useStyleVariables, useTheme } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { QVText } from '../../QVText';
import { FieldButton } from '../textField/FieldButton';
import { FieldFrame } from '../textField/FieldFrame';
import { fieldKinds } from '../textField/fieldKinds';
import { useFieldStyles } from '../textField/fieldStyles';
import { useLabelId } from '../textField/useLabelId';
import { useFocusOnOpening } from '../useFocusOnOpening';

/**
 * `isTaken` and `error` work separately. A given `error` replaces the default message, but the
 * suggestion depends on `isTaken` alone and can appear below another message.
 */
type Props = {
  label: string;
  /**
   * The input is controlled: the parent has to store what `onChangeText` reports and pass it back
   * here.
   */
  value: string;
  /** Whether another member has this username. */
  isTaken: boolean;
  /** Error message. By default, it only says that the username is taken. */
  error?: string;
  /** Available username, offered if the typed one is taken. */
  suggestion?: string | null;
  /**
   * The field doesn't fill in the suggestion itself. The parent has to make it the new `value`.
   */
  onPressSuggestion: (name: string) => void;
  onChangeText: (text: string) => void;
  /**
   * If given, the field keeps its focus on submitting, so the handler decides what happens next.
   * Otherwise the field loses focus.
   */
  onSubmit?: () => void;
  /** Called to show the rules for usernames. */
  onPressInfo: () => void;
  /** Focuses the field when the page opens. */
  autoFocus?: boolean;
  /**
   * Also limits how far the system setting can enlarge the text: at 16 up to 28 / 16 = 1.75 times,
   * at 20 only up to 1.4 times.
   */
  fontSize?: number;
  /**
   * The props that `qvTestID` makes from it are spread last on the input, so they win over earlier
   * ones of the same name.
   */
  testId: string;
};

/** The placeholder fits into the field up to this font size. */
const maxFontSize = 28;

const { displayNamePlaceholder, suggested, usernameRules } = strings.signup;

/** Field for the username. If it is taken, an available one can be pressed instead. */
export function UsernameField({
  label,
  value,
  isTaken,
  error = isTaken ? 'This username has already been taken.' : '',
  suggestion,
  onPressSuggestion,
  onChangeText,
  onSubmit,
  onPressInfo,
  autoFocus = false,
  fontSize = 16,
  testId,
}: Props) {
  // `useTheme` is called within the JSX below but is a hook as well, so no early return may come
  // before it.
  const styles = useStyles();
  const fieldStyles = useFieldStyles();
  const { $primary, $grayIcon, $feedHeaderSecondaryText } = useStyleVariables();
  // The input refers to this id only while it has a value. Its `aria-label` is set in either case.
  const labelId = useLabelId();
  const messageId = useId();
  const [isFocused, setIsFocused] = useState(false);
  const input = useRef<TextInputInstance>(null);
  // The hook is called unconditionally, as hooks must be, and `autoFocus` is checked inside the
  // callback.
  useFocusOnOpening(() => {
    if (autoFocus) input.current?.focus();
  });
  return (
    <View>
      <FieldFrame
        label={label}
        style={error ? styles.error : null}
        error={error}
        labelId={labelId}
        messageId={messageId}
        isFocused={isFocused}
      >
        <TextInput
          ref={input}
          {...fieldKinds.displayName}
          aria-label={label}
          accessibilityLabelledBy={value ? labelId : undefined}
          accessibilityHint={error}
          {...{ 'aria-describedby': messageId, 'aria-invalid': Boolean(error) }}
          placeholder={displayNamePlaceholder}
          placeholderTextColor={$feedHeaderSecondaryText}
          selectionColor={$primary}
          keyboardAppearance={useTheme()}
          maxLength={18}
          maxFontSizeMultiplier={maxFontSize / fontSize}
          returnKeyType="next"
          submitBehavior={onSubmit ? 'submit' : 'blurAndSubmit'}
          value={value}
          onChangeText={onChangeText}
          onSubmitEditing={onSubmit}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          style={[fieldStyles.input, { fontSize }]}
          {...qvTestID(testId)}
        />
        <FieldButton label={usernameRules} onPress={onPressInfo}>
          <Image
            source={images.icons.help}
            tintColor={$grayIcon}
            style={{ width: 24, height: 24 }}
          />
        </FieldButton>
      </FieldFrame>
      {isTaken && suggestion ? (
        <Pressable
          role="button"
          onPress={() => onPressSuggestion(suggestion)}
          style={({ pressed }) => [styles.suggestion, pressed && styles.pressed]}
        >
          <QVText>
            {suggested} <QVText style={styles.name}>{suggestion}</QVText>
          </QVText>
        </Pressable>
      ) : null}
    </View>
  );
}

/**
 * The suggestion's margin of -8 and padding of 8 cancel out: its text lines up with the left edge
 * of the field, while the pressed background reaches 8 beyond it.
 */
const useStyles = createStyles({
  error: { color: '$error' },
  suggestion: {
    alignSelf: 'flex-start',
    minHeight: 44,
    marginLeft: -8,
    paddingHorizontal: 8,
    justifyContent: 'center',
    borderRadius: 8,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  name: { fontFamily: '$fontPrimarySemiBold', color: '$buttonPrimary' },
});
