/*
 * Offers the alternatives to the password: a bordered passkey button and a link for a forgotten
 * password, below an “OR” between two short lines. The component keeps no state and starts nothing
 * itself. Both presses go to callbacks, so the page that renders it decides what happens.
 */
import { Image } from '@/platform/Image';
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables, useTheme } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

/**
 * Neither press is blocked while a sign-in runs, so the caller has to ignore a passkey press that
 * comes too early, as `runSignIn` does.
 */
type Props = { onPressPasskey: () => void; onPressForgotPassword: () => void };

/** Buttons to sign in with a passkey or reset the password. */
export function OtherSignInOptions({ onPressPasskey, onPressForgotPassword }: Props) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  // The fingerprint has an image for each theme, whereas the chevron is a single image tinted with
  // `$grayIcon`.
  const { fingerprint, fingerprintDark, chevronRight } = images.icons;
  // The passkey has the role of a button, as it starts an action, and the forgotten password that
  // of a link, as it leads to another page. The `style` functions add the background while a press
  // lasts.
  return (
    <>
      <View style={styles.separator}>
        <View style={styles.line} />
        <QVText style={styles.or}>OR</QVText>
        <View style={styles.line} />
      </View>
      <Pressable
        role="button"
        onPress={onPressPasskey}
        style={({ pressed }) => [styles.passkey, pressed && styles.pressed]}
      >
        <Image
          source={useTheme() === 'dark' ? fingerprintDark : fingerprint}
          style={styles.fingerprint}
        />
        <QVText style={styles.passkeyText}>{strings.labels.loginWithPasskey}</QVText>
        <Image source={chevronRight} tintColor={$grayIcon} style={styles.chevron} />
      </Pressable>
      <Pressable
        role="link"
        onPress={onPressForgotPassword}
        style={({ pressed }) => [styles.forgotPassword, pressed && styles.pressed]}
        {...qvTestID(testIds.SIGN_IN_FORGOT_PASSWORD)}
      >
        <QVText style={styles.forgotPasswordText}>{strings.signin.forgotPassword}</QVText>
      </Pressable>
    </>
  );
}

/**
 * `passkeyText` takes the free width, which pushes the chevron to the right edge. `forgotPassword`
 * is centred and only as wide as its text plus 32 of padding; without a border, its rounded
 * corners show just in the pressed background.
 */
const useStyles = createStyles({
  separator: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    marginTop: 28,
  },
  line: { width: 48, height: 1, backgroundColor: '$separator' },
  or: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  passkey: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    marginTop: 28,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 5,
    borderColor: '$grayText',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  fingerprint: { width: 24, height: 24 },
  passkeyText: { flex: 1, fontFamily: '$fontPrimaryMedium', lineHeight: 22 },
  chevron: { width: 16, height: 16 },
  forgotPassword: {
    alignSelf: 'center',
    minHeight: 44,
    marginTop: 12,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 8,
  },
  forgotPasswordText: { fontFamily: '$fontPrimarySemiBold', fontSize: 18, color: '$grayText' },
});
