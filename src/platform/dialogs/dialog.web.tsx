/*
 * Draws dialogs in the browser with the same `showDialog` signature as on phones. Requests go into
 * a first-in, first-out list, and `DialogHost`, which has to be mounted for anything to appear,
 * renders only the first entry. Pressing a button, or closing the modal with Escape or Back,
 * removes that entry and then runs the button's callback. The callback may add a follow-up dialog,
 * which then takes its turn.
 */
import { useEffect, useId, useRef } from 'react';
import { Pressable, ScrollView, Text, View, type ViewInstance } from 'react-native';
import { Modal } from '@/platform/Modal';
import { observable, useObservable } from '@/platform/observable';
import { createStyles } from '@/resources/createStyles';
import type { DialogButton } from './dialogTypes';

export type { DialogButton };

type Dialog = { title: string; message: string; buttons: DialogButton[] };

/**
 * The first entry is the visible dialog, the others wait behind it.
 */
const openDialogs = observable<Dialog[]>([]);

/**
 * Shows a dialog that only its buttons can close. Escape and Back count as "Cancel". Use `QVAlerts` instead, which shows one at
 * a time.
 */
export function showDialog(title: string, message: string, buttons: DialogButton[]): void {
  // Needs a new array: the observable ignores a value that is identical to the current one, so
  // pushing into the old array wouldn't render anything.
  openDialogs.set([...openDialogs.get(), { title, message, buttons }]);
}

/**
 * Drops the first entry without checking it, which works because only the buttons of the first
 * dialog are rendered. The entry goes before the callback runs, so an error in the callback can't
 * leave the dialog open. With a two-step alert, the list goes from [first] to [] to [second].
 */
const handlePress = (button: DialogButton) => {
  openDialogs.set(openDialogs.get().slice(1));
  button.onPress?.();
};

interface ButtonProps {
  button: DialogButton;
  inRow: boolean;
  /** Focused when the dialog opens, so that Enter triggers it. */
  hasInitialFocus: boolean;
}

function Button({ button, inRow, hasInitialFocus }: ButtonProps) {
  const styles = useStyles();
  const { text, style = 'default' } = button;
  const buttonRef = useRef<ViewInstance>(null);
  useEffect(() => {
    // Wait until the modal has stored the previously focused element, which gets the focus back later.
    if (hasInitialFocus) queueMicrotask(() => buttonRef.current?.focus());
  }, [hasInitialFocus]);
  return (
    <Pressable
      ref={buttonRef}
      role="button"
      onPress={() => handlePress(button)}
      style={({ pressed }) => [
        styles.button,
        inRow && styles.half,
        styles[style],
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.buttonText, style === 'cancel' && styles.cancelText]}>{text}</Text>
    </Pressable>
  );
}

function DialogCard({ title, message, buttons }: Dialog) {
  const styles = useStyles();
  const messageId = useId();
  // Two labels of up to 14 characters share a row, such as "Cancel" and "Delete". A label of 15
  // characters, or a third button, stacks them all.
  const inRow = buttons.length === 2 && buttons.every(({ text }) => text.length < 15);
  // The last button that isn't a cancel button, or the first one if all of them are.
  const mainButton = buttons.findLast(({ style }) => style !== 'cancel') ?? buttons[0];
  // The button that Escape and Back trigger. A single button takes this role whatever its style.
  // With several buttons and no `cancel` style this is false, and the request to close is ignored.
  const cancelButton =
    buttons.find(({ style }) => style === 'cancel') ?? (buttons.length === 1 && mainButton);
  // `visible` never changes: the modal closes by being unmounted once its entry has left the list.
  return (
    <Modal
      label={title || message}
      transparent
      visible
      animationType="fade"
      onRequestClose={() => cancelButton && handlePress(cancelButton)}
    >
      <View style={styles.backdrop}>
        <View
          role="alertdialog"
          aria-label={title || message}
          {...(message !== '' && { 'aria-describedby': messageId })} // missing in React Native's types
          style={styles.card}
        >
          <ScrollView style={styles.texts}>
            <Text role="heading" aria-level={2} style={styles.title}>
              {title}
            </Text>
            {message !== '' && (
              <Text id={messageId} style={styles.message}>
                {message}
              </Text>
            )}
          </ScrollView>
          <View style={[styles.buttons, inRow && styles.row]}>
            {buttons.map((button) => (
              <Button
                key={button.text}
                button={button}
                inRow={inRow}
                // Never preselect a destructive action.
                hasInitialFocus={
                  button === (mainButton?.style === 'destructive' ? cancelButton : mainButton)
                }
              />
            ))}
          </View>
        </View>
      </View>
    </Modal>
  );
}

/**
 * The key mounts a new card when the text changes. Without it, the second step of an alert could
 * reuse the buttons of the first, and the effect that sets the initial focus might not run again.
 */
export function DialogHost() {
  const [dialog] = useObservable(openDialogs);
  return dialog ? <DialogCard key={dialog.title + dialog.message} {...dialog} /> : null;
}

/**
 * `default`, `destructive` and `cancel` must match the values of `DialogButton['style']`, because
 * `Button` looks them up by that name. The transparent border in `button` keeps the others as
 * large as the cancel button, which only sets a border color.
 */
const useStyles = createStyles({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(20, 16, 17, 0.55)',
  },
  card: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '100%',
    padding: 24,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$dialogBorder',
    backgroundColor: '$modalContent',
    boxShadow: '0 8px 32px rgba(35, 31, 32, 0.2)',
  },
  texts: { flexGrow: 0 },
  title: {
    color: '$defaultText',
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
  },
  message: {
    marginTop: 8,
    color: '$defaultText',
    fontFamily: '$fontPrimary',
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
  },
  buttons: { marginTop: 24, gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  // Buttons share a row while their labels fit.
  half: { flexGrow: 1, flexBasis: 100, minWidth: 'auto' },
  button: {
    minHeight: 44,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: 'transparent',
    alignItems: 'center',
    justifyContent: 'center',
  },
  default: { backgroundColor: '$buttonPrimary' },
  destructive: { backgroundColor: '$deleteButtonColor' },
  cancel: { borderColor: '$borderGray' },
  pressed: { transform: [{ scale: 0.98 }] },
  buttonText: { color: '#ffffff', fontFamily: '$fontTitle', fontSize: 16, textAlign: 'center' },
  cancelText: { color: '$defaultText', fontFamily: '$fontPrimaryMedium' },
});
