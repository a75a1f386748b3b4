/*
 * Presets the icon button with a cross, its accessible name and a grey tint.
 */
import type { ComponentProps } from 'react';
import { useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { IconButton } from './IconButton';

type Props = Omit<ComponentProps<typeof IconButton>, 'label' | 'icon'>;

/** Cross icon that closes a page or a card. */
export function CloseButton(props: Props) {
  const { $grayIcon } = useStyleVariables();
  // The caller's props come last and replace the defaults: `ModalNavBar` gets a size of 24 instead
  // of 16.
  return (
    <IconButton
      label={strings.labels.close}
      icon={images.icons.crossClose}
      size={16}
      tintColor={$grayIcon}
      {...props}
    />
  );
}
