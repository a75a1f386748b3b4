/*
 * Passes resolved colours and a border to SimpleButton: the border follows the text colour unless
 * borderColor is set, and the caller's style comes last so that it can override both.
 */
import type { ComponentProps } from 'react';
import { useStyleVariables } from '@/resources/createStyles';
import { SimpleButton } from './SimpleButton';
import { useButtonStyles } from './buttonStyles';

type Props = Omit<ComponentProps<typeof SimpleButton>, 'icon'> & { borderColor?: string };

/** Outlined button for a secondary action. */
export function SimpleBorderedButton({
  buttonColor,
  textColor,
  borderColor,
  style,
  ...props
}: Props) {
  const styles = useButtonStyles();
  const { $white, $primaryText } = useStyleVariables();
  const color = textColor ?? $primaryText;
  // Applied through the style, which replaces the primary background of the filled button.
  const backgroundColor = buttonColor ?? $white;
  return (
    <SimpleButton
      fontSize={17}
      {...props}
      textColor={color}
      style={[styles.buttonAlt, { backgroundColor, borderColor: borderColor ?? color }, style]}
    />
  );
}
