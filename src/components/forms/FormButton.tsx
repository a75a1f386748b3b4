import type { ComponentProps } from 'react';
import { useStyleVariables } from '@/resources/createStyles';
import { SimpleButton } from '../buttons/SimpleButton';

type Props = ComponentProps<typeof SimpleButton> & {
  /** While false, the button is greyed out. It can still be pressed: the form then shows what is missing. */
  isComplete?: boolean;
  /** For a secondary action below the main button. */
  isSecondary?: boolean;
};

/** Button of a form. */
export function FormButton({ isComplete = true, isSecondary = false, ...props }: Props) {
  const { $disabledBackground, $disabledText, $white, $feedHeaderSecondaryText } =
    useStyleVariables();
  const mainColors = isComplete
    ? {}
    : { buttonColor: $disabledBackground, textColor: $disabledText };
  const secondaryColors = { buttonColor: $white, textColor: $feedHeaderSecondaryText };
  return <SimpleButton {...(isSecondary ? secondaryColors : mainColors)} {...props} />;
}
