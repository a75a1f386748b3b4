import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import { useFontScale, useIsNarrow } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { narrowHeader } from '@/resources/sharedStyles';
import { headerTypeLimit } from '../buttons/buttonStyles';
import { NavBarButton } from '../buttons/NavBarButton';

type FormHeader = {
  title: string;
  /** At the right. Without a text there is none. */
  buttonText?: string;
  isButtonDisabled?: boolean;
  onPressButton?: () => void;
  buttonTestID?: string;
  /** Neither a button nor a swipe leads back. */
  isBackHidden?: boolean;
};

/** As wide as a text of that length may be, with its margins. */
const roomFor = (text: string, fontScale: number) =>
  32 + 11 * text.length * Math.min(fontScale, headerTypeLimit);

/** The header of a form or a question: what it is about, and the way on. */
export function useFormHeader({
  title,
  buttonText,
  isButtonDisabled = false,
  onPressButton,
  buttonTestID,
  isBackHidden = false,
}: FormHeader): void {
  const navigation = useNavigation();
  const fontScale = useFontScale();
  const isNarrow = useIsNarrow();
  // The header is drawn anew only when it looks different, but a press does what the page now says.
  const press = useRef(onPressButton);
  useLayoutEffect(() => {
    press.current = onPressButton;
  });
  useLayoutEffect(() => {
    const button = () => (
      <NavBarButton
        text={buttonText ?? ''}
        disabled={isButtonDisabled}
        onPress={() => press.current?.()}
        {...qvTestID(buttonTestID)}
      />
    );
    navigation.setOptions({
      title,
      headerRight: buttonText ? button : undefined,
      // In large type the title is cut rather than the button.
      ...(isNarrow
        ? narrowHeader
        : {
            headerLeftContainerStyle: { minWidth: 52 },
            headerTitleContainerStyle: { flexShrink: 1 },
            headerRightContainerStyle: buttonText
              ? { minWidth: roomFor(buttonText, fontScale) }
              : undefined,
          }),
      ...(isBackHidden && { headerLeft: () => null, gestureEnabled: false }),
    });
  }, [
    navigation,
    title,
    buttonText,
    isButtonDisabled,
    buttonTestID,
    isBackHidden,
    fontScale,
    isNarrow,
  ]);
}
