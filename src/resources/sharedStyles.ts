import type { TextStyle, ViewStyle } from 'react-native';
import { styleSheet } from './appStyleSheet';
import { isAndroid } from './device';

/** Outer container of screens whose content has a maximum width. */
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

/** Row in the list of a tab: text next to a round image of 60 points, or 40 in large type. `RowLine` separates the rows. */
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

/** Default header options of all stack navigators. */
export const defaultStackNavigatorStyle = {
  headerMode: isAndroid ? 'screen' : 'float',
  headerBackTitle: '',
  headerBackButtonDisplayMode: 'minimal', // otherwise, iPhones reserve space for a label and truncate the title
  headerTitleAlign: 'center',
  headerTitleStyle,
  headerStyle: { shadowOpacity: 1, shadowRadius: 3, borderBottomWidth: 0 },
  headerTintColor: styleSheet.$primary,
} as const;

/** Header options while `useIsNarrow` is true. The title is left-aligned, because the buttons leave no space in the middle. */
export const narrowHeaderOptions = {
  headerTitleAlign: 'left',
  headerLeftContainerStyle: { flexGrow: 0, flexBasis: 'auto' },
  headerTitleContainerStyle: { flex: 1, maxWidth: '100%', marginStart: 0, marginHorizontal: 0 },
  headerRightContainerStyle: { flexGrow: 0, flexBasis: 'auto' },
} as const;

/** Container style of all toasts. */
export const defaultToastStyle = {
  borderRadius: 100,
  paddingVertical: 12,
  paddingHorizontal: 24,
  width: '90%',
} as const satisfies ViewStyle;
