import { Modal, Pressable, ScrollView, Text, View } from 'react-native';
import { observable, useObservable } from '@/platform/observable';
import { createStyles } from '@/resources/createStyles';
import type { DialogButton } from './dialogTypes';

export type { DialogButton };

type Dialog = { title: string; message: string; buttons: DialogButton[] };

const open = observable<Dialog[]>([]);

/** Only its buttons close it. Screens ask through `QVAlerts`, which shows one at a time. */
export function showDialog(title: string, message: string, buttons: DialogButton[]): void {
  open.set([...open.get(), { title, message, buttons }]);
}

export function DialogHost() {
  const styles = useStyles();
  const [dialog] = useObservable(open);
  if (!dialog) return null;

  const press = (button: DialogButton) => {
    open.set(open.get().slice(1));
    button.onPress?.();
  };
  const inRow = dialog.buttons.length === 2 && dialog.buttons.every((b) => b.text.length < 15);
  return (
    <Modal transparent visible animationType="fade">
      <View style={styles.backdrop}>
        <View role="alertdialog" aria-label={dialog.title} aria-modal style={styles.card}>
          <ScrollView style={styles.texts}>
            <Text style={styles.title}>{dialog.title}</Text>
            {dialog.message !== '' && <Text style={styles.message}>{dialog.message}</Text>}
          </ScrollView>
          <View style={[styles.buttons, inRow && styles.row]}>
            {dialog.buttons.map((button) => (
              <Pressable
                key={button.text}
                role="button"
                onPress={() => press(button)}
                style={({ pressed }) => [
                  styles.button,
                  inRow && styles.half,
                  button.style === 'cancel' ? styles.quiet : styles.main,
                  pressed && styles.pressed,
                ]}
              >
                <Text style={button.style === 'cancel' ? styles.quietText : styles.mainText}>
                  {button.text}
                </Text>
              </Pressable>
            ))}
          </View>
        </View>
      </View>
    </Modal>
  );
}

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
    borderRadius: 16,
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
  row: { flexDirection: 'row' },
  half: { flex: 1 },
  button: {
    minHeight: 48,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  main: { backgroundColor: '$buttonPrimary' },
  quiet: { backgroundColor: '$grayLightBackground' },
  pressed: { opacity: 0.8 },
  mainText: { color: '#ffffff', fontFamily: '$fontTitle', fontSize: 16, textAlign: 'center' },
  quietText: {
    color: '$defaultText',
    fontFamily: '$fontPrimaryMedium',
    fontSize: 16,
    textAlign: 'center',
  },
});
