import type { ReactElement, Ref } from 'react';
import type { StyleProp, TextInputProps, ViewStyle } from 'react-native';

/** A plain piece of the text, or a highlighted one around its letters. */
type TextRun = string | ReactElement<{ children?: string }>;
export type FieldText = string | readonly TextRun[];

export const plainTextOf = (text: FieldText): string =>
  typeof text === 'string'
    ? text
    : text.map((run) => (typeof run === 'string' ? run : (run.props.children ?? ''))).join('');

export type FieldHandle = { focus: () => void };

export type GrowingFieldProps = Pick<
  TextInputProps,
  'editable' | 'maxLength' | 'onChangeText' | 'onKeyPress' | 'onSelectionChange' | 'testID'
> & {
  ref?: Ref<FieldHandle>;
  text: FieldText;
  placeholder: string;
  /** It scrolls beyond. */
  maxHeight?: number;
  minHeight?: number;
  style?: StyleProp<ViewStyle>;
};
