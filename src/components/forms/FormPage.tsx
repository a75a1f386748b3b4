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
  /** The question, or a `QVFormHeaderText` of the caller's own. */
  heading?: ReactNode;
  /** At the right of the heading, such as a help button. */
  headingButton?: ReactNode;
  /** What one should know before answering. */
  intro?: ReactNode;
  /** For a question that isn't answered in fields: what is missing. Give "" while nothing is. */
  error?: string | null;
  /** The main button, and below it the lesser ones. They stay in sight above the keyboard. */
  buttons?: ReactNode;
  scrollRef?: Ref<KeyboardAwareScrollViewRef>;
  testID?: string;
}>;

/** Below this height, in lines of normal type, buttons that always show would leave no room for the form. */
const leastHeight = 440;
const roomForMessage = 40;
/** The round button of the tab bar stands out above it. */
const roomForTabBar = 24;

/** The page of every form and question: its heading, its fields and what comes next. */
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
  const hasTop = Boolean(heading || headingButton || intro) || error !== undefined;
  const isRoomy = height / fontScale >= leastHeight;

  // The keyboard rises from the screen's edge, the buttons from where they stand: over the tab bar
  // or the home indicator. On Android the tab bar leaves when the keyboard comes.
  const edge = tabBarHeight === undefined ? insets.bottom : 0;
  const belowButtons = tabBarHeight === undefined || isAndroid ? edge : tabBarHeight;
  const footer = buttons ? (
    <View
      style={[
        styles.column,
        styles.buttons,
        { paddingBottom: tabBarHeight === undefined ? 12 + insets.bottom : roomForTabBar },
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
        bottomOffset={roomForMessage + (isRoomy ? footerHeight - edge : 0)}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={styles.content}
      >
        <View style={[styles.column, styles.fields]}>
          <View style={hasTop && error === undefined && styles.gap}>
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
        {isRoomy ? null : footer}
      </KeyboardAwareScrollView>
      {isRoomy ? (
        <KeyboardStickyView offset={{ opened: belowButtons }}>{footer}</KeyboardStickyView>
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
