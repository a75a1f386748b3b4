import type { TextStyle, ViewStyle } from 'react-native';
import { styleSheet } from './appStyleSheet';
import { isAndroid } from './device';

/** The outer box of screens whose content has a limited width. */
export const containerStyle = {
  flex: 1,
  flexDirection: 'row',
  justifyContent: 'center',
} as const satisfies ViewStyle;

export const containerStyleWithVerticalScroll = { flex: 1 } as const satisfies ViewStyle;

export const innerContainerStyle = {
  flex: 1,
  marginLeft: 16,
  marginRight: 16,
  justifyContent: 'flex-start',
  maxWidth: 500,
} as const satisfies ViewStyle;

/** A row of a tab's list: a round picture of 60 points, or of 40 in large type, and texts. `RowLine` divides them. */
export const listRow = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 6,
  paddingHorizontal: 16,
} as const satisfies ViewStyle;

export const globalStyles = {
  noTopMargin: { marginTop: 0 },
  noRightMargin: { marginRight: 0 },
  noBottomMargin: { marginBottom: 0 },
  noLeftMargin: { marginLeft: 0 },
} as const;

const headerTitleStyle: TextStyle = {
  fontFamily: styleSheet.$fontPrimarySemiBold,
  fontWeight: '600',
  textAlign: 'center',
  color: styleSheet.$defaultText,
};

/** Header options of the stacks. */
export const defaultStackNavigatorStyle = {
  headerMode: isAndroid ? 'screen' : 'float',
  headerBackTitle: '',
  headerTitleAlign: 'center',
  headerTitleStyle,
  headerStyle: { shadowOpacity: 1, shadowRadius: 3, borderBottomWidth: 0 },
  headerTintColor: styleSheet.$primary,
} as const;

/** For `useIsNarrow`. The title takes what the buttons leave: in the middle there would be nothing left of it. */
export const narrowHeader = {
  headerTitleAlign: 'left',
  headerTitleContainerStyle: { flex: 1, maxWidth: '100%', marginStart: 0, marginHorizontal: 0 },
  headerRightContainerStyle: { flexGrow: 0, flexBasis: 'auto' },
} as const;

/** The container of every toast. */
export const defaultToastStyle = {
  borderRadius: 100,
  paddingVertical: 12,
  paddingHorizontal: 24,
  width: '90%',
} as const satisfies ViewStyle;
