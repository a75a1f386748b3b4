import { createStyles } from '@/resources/createStyles';

/** Styles shared by all fields. */
export const useFieldStyles = createStyles({
  labelArea: { justifyContent: 'flex-end', paddingTop: 8, paddingBottom: 4 },
  label: { fontFamily: '$fontPrimaryMedium', color: '$defaultText' },
  labelSize: { fontSize: 14, lineHeight: 20 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: '$borderGray',
    backgroundColor: '$white',
  },
  // The thicker border grows outwards, so that the text doesn't move.
  focusedBox: { minHeight: 54, margin: -1, borderWidth: 2, borderColor: '$defaultText' },
  filledBox: { borderColor: '$primary' },
  filledLabel: { color: '$primary' },
  errorBox: { borderColor: '$error' },
  disabledBox: { borderColor: '$lighterGray', backgroundColor: '$grayLightBackground' },
  pressedBox: { backgroundColor: '$grayLightBackground' },
  input: {
    flex: 1,
    minWidth: 0, // otherwise the browser's default width pushes the buttons out
    alignSelf: 'stretch',
    paddingVertical: 14,
    paddingHorizontal: 12,
    fontFamily: '$fontPrimary',
    color: '$defaultText',
    // The border of `box` shows the focus instead.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  multiline: { lineHeight: 22 },
  readOnlyText: { alignSelf: 'center', lineHeight: 22 },
  placeholder: { color: '$feedHeaderSecondaryText' },
  icon: { width: 20, height: 20 },
  searchIcon: { marginLeft: 12 },
  arrow: { marginRight: 12 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
