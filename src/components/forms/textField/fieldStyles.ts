import { createStyles } from '@/resources/createStyles';

/** What every field draws from, whatever is inside it. */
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
  // The thicker line grows outwards: the text stays where it is.
  focusedBox: { minHeight: 54, margin: -1, borderWidth: 2, borderColor: '$defaultText' },
  filledBox: { borderColor: '$primary' },
  filledLabel: { color: '$primary' },
  errorBox: { borderColor: '$error' },
  disabledBox: { borderColor: '$lighterGray', backgroundColor: '$grayLightBackground' },
  pressedBox: { backgroundColor: '$grayLightBackground' },
  input: {
    flex: 1,
    minWidth: 0, // or the browser's own width pushes the buttons out
    alignSelf: 'stretch',
    paddingVertical: 14,
    paddingHorizontal: 12,
    fontFamily: '$fontPrimary',
    color: '$defaultText',
    // The box shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  lines: { lineHeight: 22 },
  readText: { alignSelf: 'center', lineHeight: 22 },
  placeholder: { color: '$feedHeaderSecondaryText' },
  icon: { width: 20, height: 20 },
  searchIcon: { marginLeft: 12 },
  arrow: { marginRight: 12 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
