/*
 * Supplies fixed wording and artwork to the shared `HelpPage`, with a close button on the right as
 * well, and hands `navigation.goBack` over as the handler for leaving.
 */
import { images } from '@/resources/images';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { HelpPage } from './HelpPage';

export const BirthdateHelpContainer = ({ navigation }: ScreenProps<'BirthdateHelpModal'>) => (
  <HelpPage
    hasCloseButtonOnRight
    image={images.graphics.birthdayHelp}
    title="Why do we need your birthdate?"
    text="Providing your birthdate helps us make sure you're matched with people who are close to your age. Your birthdate is never revealed to other users."
    onPressBack={navigation.goBack}
  />
);
