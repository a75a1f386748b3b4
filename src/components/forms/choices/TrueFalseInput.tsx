import { Pressable, View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../../QVText';

type Props = {
  /** Neither is chosen while it is neither true nor false. */
  value?: boolean | '' | null;
  onChange?: (answer: boolean) => void;
  /** The question, for screen readers. */
  label?: string;
};

const choices = [
  { answer: true, text: strings.labels.yes },
  { answer: false, text: strings.labels.no },
];

/** Yes or no, as two large words. */
export function TrueFalseInput({ value, onChange, label }: Props) {
  const styles = useStyles();
  return (
    <View role="radiogroup" aria-label={label} style={styles.row}>
      {choices.map(({ answer, text }) => {
        const isChosen = value === answer;
        return (
          <Pressable
            key={text}
            role="radio"
            aria-checked={isChosen}
            onPress={() => onChange?.(answer)}
            style={({ pressed }) => [
              styles.choice,
              isChosen && styles.chosen,
              pressed && styles.pressed,
            ]}
          >
            <QVText style={[styles.text, isChosen && styles.chosenText]}>{text}</QVText>
          </Pressable>
        );
      })}
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 12 },
  choice: {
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
  chosen: { borderColor: '$primary', backgroundColor: '$messagesChatBubbleUser' },
  pressed: { backgroundColor: '$messagesChatBubbleUser' },
  text: { fontFamily: '$fontTitle', fontSize: 28, color: '$defaultText' },
  chosenText: { color: '$primary' },
});
