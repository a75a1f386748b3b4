import { Pressable, View } from 'react-native';
import type { CodeMap } from '@/lib/profileAnswers';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import type { ProfileOption } from '@/store';
import { QVText } from '../../QVText';
import { MissingOptions } from './MissingOptions';

type Props = {
  options: readonly ProfileOption[] | undefined;
  /** Only these are drawn, as while somebody looks for one. */
  shownOptions?: readonly ProfileOption[];
  selectedOptions: CodeMap;
  /** Gets all that is chosen after a press. */
  optionsUpdated: (selected: CodeMap, pressed: ProfileOption) => void;
  /** Of each bubble, with its place behind it. */
  testId?: string;
};

/** Any number of answers, each a bubble that a press fills or empties. */
export function BubbleList({
  options = [],
  shownOptions = options,
  selectedOptions,
  optionsUpdated,
  testId,
}: Props) {
  const styles = useStyles();
  if (options.length === 0) return <MissingOptions />;

  const press = (option: ProfileOption) => {
    const { [option.code]: chosen, ...others } = selectedOptions;
    const selected = chosen === undefined ? { ...others, [option.code]: option.text } : others;
    optionsUpdated(selected, option);
  };
  return (
    <View style={styles.list}>
      {shownOptions.map((option, index) => {
        const isSelected = option.code in selectedOptions;
        return (
          <Pressable
            key={option.code}
            role="checkbox"
            aria-checked={isSelected}
            aria-label={option.text}
            hitSlop={4}
            onPress={() => press(option)}
            style={({ pressed }) => [
              styles.bubble,
              pressed && styles.pressed,
              isSelected && styles.selected,
            ]}
            {...qvTestID(testId && `${testId}-${index}`)}
          >
            <QVText style={[styles.text, isSelected && styles.selectedText]}>{option.text}</QVText>
          </Pressable>
        );
      })}
    </View>
  );
}

const useStyles = createStyles({
  list: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, rowGap: 12 },
  bubble: {
    maxWidth: '100%',
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: '$borderGray',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  selected: { borderColor: '$primary', backgroundColor: '$primary' },
  text: {
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 16,
    lineHeight: 22,
    color: '$feedHeaderSecondaryText',
  },
  selectedText: { color: '$lightText' },
});
