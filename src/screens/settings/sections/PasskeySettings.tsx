/*
 * Draws the passkeys that usePasskeys holds and turns presses into calls of its functions.
 * Deleting needs a confirmation first, creating starts at once, and both cover the page through
 * `run`. A failed load adds a row with a retry button, and passkeys loaded earlier stay visible
 * above it.
 */
import dayjs from 'dayjs';
import { Pressable, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { QVText } from '@/components/QVText';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { usePasskeys } from '../account/usePasskeys';

const { labels, settings } = strings;

/** Returns "" for an invalid time. */
function formatCreationTime(created: string | undefined): string {
  // Without the fallback, dayjs would read undefined as the present moment and show the current
  // time for a passkey whose creation time is unknown. An empty string is an invalid time and
  // leads to "". A valid time of 14:07 ends in "2:07 PM".
  const time = dayjs(created ?? '');
  return time.isValid() ? time.format('MMM D, YYYY, h:mm A') : '';
}

/**
 * The style is a function so that the background can change while a finger is on the button. When
 * it isn't pressed, the second entry is false, which React Native ignores in a style array.
 */
function TextButton({ text, onPress }: { text: string; onPress: () => void }) {
  const styles = useStyles();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <QVText style={styles.link}>{text}</QVText>
    </Pressable>
  );
}

/**
 * The member's passkeys, with buttons to delete and create them. `run` calls an async function, and covers the page with a spinner
 * until it ends.
 */
export function PasskeySettings({ run }: { run: Parameters<typeof usePasskeys>[0] }) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  // The hook must get the page's own `run`, so that a passkey action and the page's other actions
  // show the same spinner.
  const { passkeys, hasFailed, load, create, remove } = usePasskeys(run);

  // The credential ID is held in the closure, so a confirmation removes the passkey whose icon was
  // pressed even if the list has changed in the meantime.
  const confirmRemoval = (credentialId: string) =>
    QVAlerts.showAlertWithCancel(
      settings.passkeyRemovalTitle,
      settings.passkeyRemovalDescription,
      () => void remove(credentialId),
      labels.delete,
    );

  // The ID serves as the key because two passkeys can have the same osName. The icon's label
  // includes osName, so that a screen reader says which passkey the button deletes. Retrying calls
  // `load` directly, without the spinner, and the failure row disappears when it succeeds.
  return (
    <View style={styles.block}>
      <QVText style={styles.title}>{settings.passkeys}</QVText>
      <QVText style={styles.text}>{settings.passkeyBenefits}</QVText>
      {passkeys.map(({ credentialId, osName, created }) => (
        <View key={credentialId} style={styles.row}>
          <View style={styles.passkey}>
            <QVText style={styles.title}>{osName}</QVText>
            <QVText style={styles.text}>{formatCreationTime(created)}</QVText>
          </View>
          <IconButton
            label={`${labels.delete}, ${osName}`}
            icon={images.icons.trashDark}
            tintColor={$grayIcon}
            onPress={() => confirmRemoval(credentialId)}
            style={styles.icon}
          />
        </View>
      ))}
      {hasFailed && (
        <View style={styles.row}>
          <QVText style={[styles.passkey, styles.text]}>Your passkeys couldn’t be loaded.</QVText>
          <TextButton text={labels.retry} onPress={() => void load()} />
        </View>
      )}
      <TextButton text={settings.createNewPasskey} onPress={() => void create()} />
    </View>
  );
}

/**
 * The button's left margin of -8 cancels its padding of 8, so its text lines up with the other
 * texts at 16 from the edge while the pressed background reaches 8 further out. The minimum height
 * of 44 keeps a one-line link easy to hit. `passkey` takes the free width and so pushes the icon
 * or the retry button to the right.
 */
const useStyles = createStyles({
  block: {
    paddingTop: 8,
    paddingHorizontal: 16,
    borderBottomWidth: 1,
    borderBottomColor: '$listsBorderColor',
  },
  title: { fontSize: 16, lineHeight: 22 },
  text: { marginTop: 2, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 60,
    marginTop: 8,
    borderBottomWidth: 1,
    borderBottomColor: '$listsBorderColor',
  },
  passkey: { flex: 1 },
  icon: { marginRight: -10 },
  button: {
    alignSelf: 'flex-start',
    minHeight: 44,
    justifyContent: 'center',
    marginVertical: 4,
    marginLeft: -8,
    paddingHorizontal: 8,
    borderRadius: 8,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  link: { color: '$primary', textDecorationLine: 'underline' },
});
