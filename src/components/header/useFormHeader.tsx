import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { useFontScale, useIsNarrow } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { narrowHeaderOptions } from '@/resources/sharedStyles';
import { headerMaxFontScale } from '../buttons/buttonStyles';
import { NavBarButton } from '../buttons/NavBarButton';
import { centerTitle } from './centerTitle';

type FormHeader = {
  title: string;
  /** Label of the button on the right. Without it, there is no button. */
  buttonText?: string;
  isButtonDisabled?: boolean;
  onPressButton?: () => void;
  buttonTestID?: string;
  /** Hides the back button and disables swiping back. */
  isBackHidden?: boolean;
};

const BACK_BUTTON_WIDTH = 52;

/** Estimates the width of a button: about 11 points per character, and 32 for its margins. */
const estimateButtonWidth = (text: string, fontScale: number) =>
  32 + 11 * text.length * Math.min(fontScale, headerMaxFontScale);

/** Sets the header of a form or a question: the title and the button to continue. */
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
  const { width: windowWidth } = useWindowDimensions();
  // The second effect only updates the header when it looks different. With this ref, the header's button still calls the
  // latest handler.
  const latestOnPress = useRef(onPressButton);
  useLayoutEffect(() => {
    latestOnPress.current = onPressButton;
  });
  useLayoutEffect(() => {
    const button = () => (
      <NavBarButton
        text={buttonText ?? ''}
        disabled={isButtonDisabled}
        onPress={() => latestOnPress.current?.()}
        {...qvTestID(buttonTestID)}
      />
    );
    navigation.setOptions({
      title,
      headerRight: buttonText ? button : undefined,
      // With large type, the title is truncated rather than the button.
      ...(isNarrow
        ? narrowHeaderOptions
        : centerTitle(
            windowWidth,
            BACK_BUTTON_WIDTH,
            buttonText ? estimateButtonWidth(buttonText, fontScale) : 0,
          )),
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
    windowWidth,
  ]);
}
