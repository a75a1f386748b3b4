/*
 * Draws a pressable row with a calling code and a down arrow, and passes presses on to its parent.
 * It keeps no state of its own.
 */
import { Image } from '@/platform/Image';
import { Pressable } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';

type Props = {
  /** Calling code without "+". */
  countryCode: string;
  onPress: () => void;
};

/** Button with the calling code, such as "+1". Opens the country picker. */
export function CountryCodeButton({ countryCode, onPress }: Props) {
  const styles = useStyles();
  // `tintColor` is a prop outside `createStyles`, so the color is read as a value here, not named
  // as in the styles below.
  const { $grayIcon } = useStyleVariables();
  // An empty code gives an empty text instead of a lone "+", while "44" becomes "+44".
  return (
    <Pressable
      role="button"
      aria-label={`Country code +${countryCode}`}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      {...qvTestID(testIds.PHONE_COUNTRY_PICKER_BUTTON)}
    >
      <QVText style={styles.code}>{countryCode && `+${countryCode}`}</QVText>
      <Image source={images.icons.downArrowLarge} tintColor={$grayIcon} style={styles.arrow} />
    </Pressable>
  );
}

/**
 * Only the left corners are rounded and only the right side has a border, because the number input
 * follows directly on the right.
 */
const useStyles = createStyles({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    gap: 4,
    minHeight: 44,
    paddingLeft: 12,
    paddingRight: 8,
    borderRightWidth: 1,
    borderTopLeftRadius: 7,
    borderBottomLeftRadius: 7,
    borderRightColor: '$separator',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  code: { fontSize: 18 },
  arrow: { width: 16, height: 16 },
});
