import type { ComponentProps } from 'react';
import { useStyleVariables } from '@/resources/createStyles';
import { SimpleButton } from '../buttons/SimpleButton';

type Props = ComponentProps<typeof SimpleButton> & {
  /** Greys the button while false. It can still be pressed, and then the form says what is missing. */
  isComplete?: boolean;
  /** For the lesser choice below the main button. */
  isQuiet?: boolean;
};

/** A form's own button. */
export function FormButton({ isComplete = true, isQuiet = false, ...props }: Props) {
  const { $disabledGround, $disabledText, $white, $feedHeaderSecondaryText } = useStyleVariables();
  const main = isComplete ? {} : { buttonColor: $disabledGround, textColor: $disabledText };
  const quiet = { buttonColor: $white, textColor: $feedHeaderSecondaryText };
  return <SimpleButton {...(isQuiet ? quiet : main)} {...props} />;
}
