/*
 * Shows two radio buttons side by side. The answer lives in the parent: `value` decides which
 * button looks selected, and a press passes the fixed answer of that button to `onChange`.
 */
import { Pressable, View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../../QVText';

type Props = {
  /** No option is selected unless this is true or false. */
  value?: boolean | '' | null;
  /**
   * Also called when the pressed button is already selected. An answer can be changed here, but
   * not taken back.
   */
  onChange?: (answer: boolean) => void;
  /** The question, as accessible name. */
  label?: string;
};

/**
 * Evaluated once, when the module loads. The texts double as React keys, so they have to differ
 * from each other.
 */
const options = [
  { answer: true, text: strings.labels.yes },
  { answer: false, text: strings.labels.no },
];

/** Yes or no question, answered with two large buttons. */
export function TrueFalseInput({ value, onChange, label }: Props) {
  const styles = useStyles();
  return (
    <View role="radiogroup" aria-label={label} style={styles.row}>
      {options.map(({ answer, text }) => {
        // The strict comparison keeps an unanswered question apart from a No. With `==`, the value
        // '' would equal `false`, and No would look selected.
        const isSelected = value === answer;
        return (
          <Pressable
            key={text}
            role="radio"
            aria-checked={isSelected}
            onPress={() => onChange?.(answer)}
            style={({ pressed }) => [
              styles.option,
              isSelected && styles.selected,
              pressed && styles.pressed,
            ]}
          >
            <QVText style={[styles.text, isSelected && styles.selectedText]}>{text}</QVText>
          </Pressable>
        );
      })}
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 12 },
  option: {
    flex: 1,
    minHeight: 72,
    paddingVertical: 12,
    paddingHorizontal: 8,
    borderWidth: 2,
    borderRadius: 12,
    borderColor: '$welcomeCardColor1',
    backgroundColor: '$welcomeCardColor1',
    alignItems: 'center',
    justifyContent: 'center',
  },
  selected: { borderColor: '$primary', backgroundColor: '$messagesChatBubbleUser' },
  pressed: { backgroundColor: '$messagesChatBubbleUser' },
  text: { fontFamily: '$fontTitle', fontSize: 28, color: '$defaultText' },
  selectedText: { color: '$primary' },
});
