/*
 * Stacks an image, a heading, a body and buttons in one card inside InfoMessageModal. The parent
 * owns the visibility and decides, by passing `hide` and `onBack` or leaving them out, which ways
 * of leaving exist besides the buttons. The buttons fade in late through `useFadeIn`, while the
 * rest of the card doesn't wait for them.
 */
import type { ReactNode } from 'react';
import { Animated, View, type ViewProps } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { isSmallScreen } from '@/resources/device';
import { SimpleButton } from '../buttons/SimpleButton';
import { QVText } from '../QVText';
import { InfoMessageModal } from './InfoMessageModal';
import { useFadeIn } from './useFadeIn';

type Button = { text: string; onPress?: () => void };

type Props = {
  isVisible?: boolean;
  /**
   * InfoMessageModal also calls this on a tap on the card. Leave it out if the member has to
   * answer with a button.
   */
  hide?: () => void;
  onBack?: () => void;
  image: ReactNode;
  title: string;
  children: ReactNode;
  mainButton: Button;
  secondaryButton?: Button;
  onLayout?: ViewProps['onLayout'];
};

/** Modal card with an image, a title, a text and up to two buttons. */
export function NoticeModal({
  isVisible,
  hide,
  onBack,
  image,
  title,
  children,
  mainButton,
  secondaryButton,
  onLayout,
}: Props) {
  const styles = useStyles();
  const { $white, $feedHeaderSecondaryText } = useStyleVariables();
  // The fade starts when this component mounts, not when `isVisible` becomes true: 200 ms of
  // waiting, then 500 ms of fading. If a parent keeps the notice mounted while it is hidden, the
  // buttons are already opaque when it opens.
  const opacity = useFadeIn(500, 200);
  return (
    <InfoMessageModal label={title} isVisible={isVisible} {...{ hide, onBack }}>
      <View onLayout={onLayout} style={styles.card}>
        {image}
        <QVText role="heading" style={styles.title}>
          {title}
        </QVText>
        <View style={styles.text}>{children}</View>
        <Animated.View style={[styles.buttons, { opacity }]}>
          <SimpleButton {...mainButton} style={styles.button} />
          {secondaryButton && (
            <SimpleButton
              {...secondaryButton}
              buttonColor={$white}
              textColor={$feedHeaderSecondaryText}
              style={styles.button}
            />
          )}
        </Animated.View>
      </View>
    </InfoMessageModal>
  );
}

const useStyles = createStyles({
  card: {
    flexGrow: 1,
    alignItems: 'center',
    paddingTop: 46,
    paddingHorizontal: 24,
    paddingBottom: 20,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: '$grayBorder',
    backgroundColor: '$white',
  },
  title: {
    marginTop: 18,
    fontFamily: '$fontTitle',
    fontSize: 20,
    lineHeight: 26,
    textAlign: 'center',
  },
  text: { alignSelf: 'stretch', gap: 8, marginTop: 14, marginBottom: 35 },
  buttons: { gap: 10, marginBottom: 10, paddingHorizontal: isSmallScreen ? 8 : 16 },
  button: { paddingHorizontal: 50 },
});
