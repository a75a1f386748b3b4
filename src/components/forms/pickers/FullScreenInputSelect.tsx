/*
 * Shows a titled list over the full screen and reports the option that is pressed. The parent
 * opens it through the ref; from then on the component itself holds whether it is shown. The close
 * button and the modal's `onClose` only hide it, while a press on an option also calls `onSelect`.
 */
import { useImperativeHandle, useState, type Ref } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { CloseButton } from '../../buttons/CloseButton';
import { FullScreenModal } from '../../overlays/FullScreenModal';
import { QVText } from '../../QVText';
import { OptionList, type Option } from './OptionList';

export type InputSelectHandle = { show: () => void };

type Props<Item> = {
  ref?: Ref<InputSelectHandle>;
  options?: readonly Item[];
  optionPadding?: number;
  onSelect?: (option: Item) => void;
  title?: string;
  /** Code of the current answer, which is highlighted. */
  selectedCode?: Option['code'];
};

/** Full-screen list of options. Closes when one is selected. */
export function FullScreenInputSelect<Item extends Option>({
  ref,
  title = strings.labels.pleaseSelect,
  onSelect,
  ...list
}: Props<Item>) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  const [isShown, setIsShown] = useState(false);
  // Like the other hooks, this has to stay above the early return: React needs the same hooks on
  // each render, and the ref must have its `show` while the list is hidden.
  useImperativeHandle(ref, () => ({ show: () => setIsShown(true) }));
  const hide = () => setIsShown(false);
  // Hiding unmounts `OptionList`, so its `hasScrolled` starts as false at the next opening and it
  // scrolls to the selected option again.
  if (!isShown) return null;
  return (
    <FullScreenModal label={title} onClose={hide} style={{ paddingBottom: bottom }}>
      <View style={styles.header}>
        <CloseButton size={24} onPress={hide} />
        <QVText role="heading" style={styles.title}>
          {title}
        </QVText>
        <View style={styles.titleSpacer} />
      </View>
      <OptionList
        {...list}
        onSelect={(option) => {
          // Hiding comes first, so the list closes even if `onSelect` throws.
          hide();
          onSelect?.(option);
        }}
      />
    </FullScreenModal>
  );
}

const useStyles = createStyles({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    paddingHorizontal: 4,
    borderBottomWidth: 1,
    borderBottomColor: '$listsBorderColor',
  },
  /** As wide as the close button, to centre the title. */
  titleSpacer: { width: 44 },
  title: {
    flex: 1,
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
  },
});
