import type { ComponentProps } from 'react';
import { useStyleVariables } from '@/resources/createStyles';
import { SimpleButton } from './SimpleButton';
import { useButtonStyles } from './buttonStyles';

type Props = Omit<ComponentProps<typeof SimpleButton>, 'icon'> & { borderColor?: string };

/** The outlined twin of the filled button, for what may be done as well. */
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
