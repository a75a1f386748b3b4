import type { ReactElement, Ref } from 'react';
import type { StyleProp, TextInputProps, ViewStyle } from 'react-native';

/** Part of a text: a plain string, or a highlighted element with a string. */
type TextRun = string | ReactElement<{ children?: string }>;
export type FieldText = string | readonly TextRun[];

export const getPlainText = (text: FieldText): string =>
  typeof text === 'string'
    ? text
    : text.map((run) => (typeof run === 'string' ? run : (run.props.children ?? ''))).join('');

export type FieldHandle = { focus: () => void };

export type GrowingFieldProps = Pick<
  TextInputProps,
  | 'autoFocus'
  | 'editable'
  | 'maxLength'
  | 'onChangeText'
  | 'onKeyPress'
  | 'onSelectionChange'
  | 'testID'
> & {
  ref?: Ref<FieldHandle>;
  text: FieldText;
  placeholder: string;
  /** Where the cursor belongs after the app has changed the text. Only Android needs it. */
  cursor?: number;
  /** Taller text scrolls inside the field. */
  maxHeight?: number;
  minHeight?: number;
  style?: StyleProp<ViewStyle>;
};
