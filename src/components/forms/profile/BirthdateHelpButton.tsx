/*
 * Renders a help icon with a spoken label; what a press shows is up to the parent.
 */
import { StyleSheet } from 'react-native';
import { useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { IconButton } from '../../buttons/IconButton';

/** Help button next to the question for the birth date. */
export const BirthdateHelpButton = ({ onPress }: { onPress: () => void }) => (
  <IconButton
    label="Why do we need your birthdate?"
    icon={images.icons.help}
    tintColor={useStyleVariables().$grayIcon}
    onPress={onPress}
    style={styles.help}
  />
);

/**
 * The negative margins let the button extend 4 upwards and 8 to the right, into the surrounding
 * space.
 */
const styles = StyleSheet.create({ help: { marginTop: -4, marginRight: -8 } });
