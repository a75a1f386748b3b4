import { Image } from 'expo-image';
import { useImperativeHandle, useState, type Ref } from 'react';
import { Modal, Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVText } from '../../QVText';
import { OptionList, type Option } from './OptionList';

export type InputSelectHandle = { show: () => void };

type Props<Item> = {
  ref?: Ref<InputSelectHandle>;
  options?: readonly Item[];
  optionPadding?: number;
  onSelect?: (option: Item) => void;
  title?: string;
  /** Marks the present answer. */
  selectedCode?: Option['code'];
};

/** Options on a page of their own, which closes with the choice. */
export function FullScreenInputSelect<Item extends Option>({
  ref,
  title = strings.labels.pleaseSelect,
  onSelect,
  ...list
}: Props<Item>) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  const insets = useSafeAreaInsets();
  const [isShown, setIsShown] = useState(false);
  useImperativeHandle(ref, () => ({ show: () => setIsShown(true) }));
  const hide = () => setIsShown(false);
  if (!isShown) return null;
  return (
    <Modal animationType="slide" transparent statusBarTranslucent onRequestClose={hide}>
      <View style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
        <View style={styles.header}>
          <Pressable
            role="button"
            aria-label={strings.labels.close}
            onPress={hide}
            style={({ pressed }) => [styles.close, pressed && styles.pressed]}
          >
            <Image source={images.icons.crossClose} tintColor={$grayIcon} style={styles.cross} />
          </Pressable>
          <QVText role="heading" style={styles.title}>
            {title}
          </QVText>
          <View style={styles.close} />
        </View>
        <OptionList
          {...list}
          onSelect={(option) => {
            hide();
            onSelect?.(option);
          }}
        />
      </View>
    </Modal>
  );
}

const useStyles = createStyles({
  page: {
    flex: 1,
    width: '100%',
    maxWidth: phoneColumnWidth,
    alignSelf: 'center',
    backgroundColor: '$white',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    borderBottomWidth: 1,
    borderBottomColor: '$listsBorderColor',
  },
  close: { width: 52, height: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.5 },
  cross: { width: 24, height: 24 },
  title: {
    flex: 1,
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
  },
});
