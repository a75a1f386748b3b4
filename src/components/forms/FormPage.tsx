import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { use, useState, type PropsWithChildren, type ReactNode, type Ref } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles } from '@/resources/createStyles';
import { isAndroid, isSmallScreen, useFontScale } from '@/resources/device';
import { QVText } from '../QVText';
import { QVFormHeaderText } from '../text/QVFormHeaderText';
import { FormMessage } from './FormMessage';
import {
  KeyboardAwareScrollView,
  KeyboardStickyView,
  type KeyboardAwareScrollViewRef,
} from './keyboardViews';

type Props = PropsWithChildren<{
  /** The question, or a custom `QVFormHeaderText`. */
  heading?: ReactNode;
  /** Shown to the right of the heading, such as a help button. */
  headingButton?: ReactNode;
  /** Introductory text below the heading. */
  intro?: ReactNode;
  /** Error message for questions without text fields. An empty string reserves the space for it. */
  error?: string | null;
  /** The main button, followed by secondary ones. If the window is high enough, they stay visible above the keyboard. */
  buttons?: ReactNode;
  scrollRef?: Ref<KeyboardAwareScrollViewRef>;
  testID?: string;
}>;

/** Minimum window height for buttons that are always visible, at the normal font size. Lower windows lack the space. */
const minHeightForStickyButtons = 440;
/** Distance between the focused field and the keyboard or the buttons. Leaves space for the field's message. */
const spaceForMessage = 40;
/** Space below a page's buttons for the round button in the middle of the tab bar, which sticks out at the top. */
const spaceForTabBarButton = 24;

/** Layout of all form and question pages: heading, fields and buttons. */
export function FormPage({
  heading,
  headingButton,
  intro,
  error,
  buttons,
  scrollRef,
  testID,
  children,
}: Props) {
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const fontScale = useFontScale();
  const insets = useSafeAreaInsets();
  const tabBarHeight = use(BottomTabBarHeightContext);
  const [footerHeight, setFooterHeight] = useState(0);
  const hasHeader = Boolean(heading || headingButton || intro) || error !== undefined;
  const hasStickyButtons = height / fontScale >= minHeightForStickyButtons;

  // The keyboard's height is measured from the bottom of the screen, but the buttons are higher up: above the tab bar or
  // the home indicator. On Android, the tab bar is hidden while the keyboard is open.
  const bottomInset = tabBarHeight === undefined ? insets.bottom : 0;
  const spaceBelowButtons = tabBarHeight === undefined || isAndroid ? bottomInset : tabBarHeight;
  const footer = buttons ? (
    <View
      style={[
        styles.column,
        styles.buttons,
        { paddingBottom: tabBarHeight === undefined ? 12 + insets.bottom : spaceForTabBarButton },
      ]}
      onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}
    >
      {buttons}
    </View>
  ) : null;

  return (
    <View style={styles.page} testID={testID}>
      <KeyboardAwareScrollView
        ref={scrollRef}
        bottomOffset={spaceForMessage + (hasStickyButtons ? footerHeight - bottomInset : 0)}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={styles.content}
      >
        <View style={[styles.column, styles.fields]}>
          <View style={hasHeader && error === undefined && styles.gap}>
            <View style={styles.heading}>
              <View style={styles.question}>
                {typeof heading === 'string' ? (
                  <QVFormHeaderText>{heading}</QVFormHeaderText>
                ) : (
                  heading
                )}
              </View>
              {headingButton}
            </View>
            {intro ? <QVText style={styles.intro}>{intro}</QVText> : null}
            {error === undefined ? null : <FormMessage error={error} style={styles.error} />}
          </View>
          {children}
        </View>
        {hasStickyButtons ? null : footer}
      </KeyboardAwareScrollView>
      {hasStickyButtons ? (
        <KeyboardStickyView offset={{ opened: spaceBelowButtons }}>{footer}</KeyboardStickyView>
      ) : null}
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  scroll: { flex: 1 },
  content: { flexGrow: 1 },
  column: { width: '100%', maxWidth: 500, alignSelf: 'center', paddingHorizontal: 16 },
  fields: { flexGrow: 1, paddingTop: 24, paddingBottom: 24 },
  gap: { marginBottom: 24 },
  heading: { flexDirection: 'row', gap: 8 },
  question: { flex: 1 },
  error: {
    marginBottom: 8,
    fontFamily: '$fontTitle',
    fontSize: isSmallScreen ? 14 : 18,
    lineHeight: isSmallScreen ? 20 : 24,
    textAlign: 'center',
  },
  intro: { marginTop: 12, lineHeight: 22, color: '$feedHeaderSecondaryText' },
  buttons: { paddingTop: 8, backgroundColor: '$white' },
});
