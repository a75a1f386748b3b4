/*
 * Renders options as a wrapping row of pressable bubbles and holds no selection of its own. A
 * press builds a new map from the `selectedOptions` prop and hands it to `optionsUpdated`; the
 * bubble changes its look only once the parent passes that map back. While there are no options at
 * all, `MissingOptions` takes the place of the list and requests them.
 */
import { Pressable, View } from 'react-native';
import type { CodeMap } from '@/lib/profileAnswers';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import type { ProfileOption } from '@/store';
import { QVText } from '../../QVText';
import { MissingOptions } from './MissingOptions';

type Props = {
  options: readonly ProfileOption[] | undefined;
  /** Options to render, such as search results. Defaults to all options. */
  shownOptions?: readonly ProfileOption[];
  selectedOptions: CodeMap;
  /** Called with all selected options when one is selected or deselected. */
  optionsUpdated: (selected: CodeMap, pressed: ProfileOption) => void;
  /** Test id of each bubble, without the index that is added to it. */
  testId?: string;
};

/** Multiple-choice list. Each option is a bubble that is selected or deselected when pressed. */
export function BubbleList({
  options = [],
  shownOptions = options,
  selectedOptions,
  optionsUpdated,
  testId,
}: Props) {
  const styles = useStyles();
  // Tests `options`, not `shownOptions`: a search without matches gives an empty list, not the
  // loading state.
  if (options.length === 0) return <MissingOptions />;

  const toggle = (option: ProfileOption) => {
    // Copies the parent's map instead of changing it. With { a: 'A', b: 'B' }, pressing `a` gives
    // { b: 'B' }, and pressing it again gives both entries. Selected options that a search hides
    // stay in `others`, so they aren't lost.
    const { [option.code]: selectedText, ...others } = selectedOptions;
    const newSelection =
      selectedText === undefined ? { ...others, [option.code]: option.text } : others;
    optionsUpdated(newSelection, option);
  };
  return (
    <View style={styles.list}>
      {shownOptions.map((option, index) => {
        // Depends on the key alone, so an option whose text is empty can be selected too.
        const isSelected = option.code in selectedOptions;
        return (
          <Pressable
            key={option.code}
            role="checkbox"
            aria-checked={isSelected}
            aria-label={option.text}
            hitSlop={4}
            onPress={() => toggle(option)}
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
