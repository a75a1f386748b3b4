import { createStyles } from '@/resources/createStyles';
import { isAndroid, isIOS, isIPhone } from '@/resources/device';

/** Maximum font scale in headers, because their height is fixed. */
export const headerMaxFontScale = 1.4;

/** Styles shared by all buttons. */
export const useButtonStyles = createStyles({
  button: {
    minHeight: 44,
    marginVertical: 4,
    paddingTop: 11,
    paddingHorizontal: 26,
    paddingBottom: isIPhone ? 8 : 11,
    borderRadius: 6,
    justifyContent: 'center',
    backgroundColor: '$primary',
  },
  textContainer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  buttonText: {
    fontFamily: '$fontTitle',
    fontSize: 18,
    textAlign: 'center',
    flexShrink: 1,
    color: '$lightText',
  },
  buttonAlt: { backgroundColor: '$white', borderWidth: 2, borderColor: '$primary' },
  icon: { width: 30, height: 30, maxHeight: 30, marginRight: 10 },
  /** The button keeps its colour while pressed, but shrinks slightly. */
  pressed: { transform: [{ scale: 0.98 }] },
  navBarPressed: { borderRadius: 22, backgroundColor: '$grayLightBackground' },
  navBarTextButtonContainer: {
    flex: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  navBarIconButtonContainer: {
    minWidth: 44,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  /** For windows that are only half as wide as a phone. */
  narrow: { minWidth: 36, paddingHorizontal: 6 },
  narrowText: { fontSize: 15 },
  navBarIconOuterContainer: {
    height: isAndroid ? 54 : undefined,
    alignItems: 'center',
    justifyContent: 'center',
  },
  navBarButton: {
    marginTop: isIPhone ? 5 : 0,
    fontFamily: '$fontPrimarySemiBold',
    fontSize: '$navBarButtonFontSize',
    textAlign: 'right',
    color: '$navBarButtonGray',
  },
  navBarButtonEnabled: { color: '$primary' },
  navBarIcon: { width: 24, height: 24 },
  avatarImage: { width: 30, height: 30 },
  unreadTextContainer: {
    position: 'absolute',
    top: isIOS ? 4 : 8,
    right: isIOS ? 6 : 11,
    minWidth: 16,
    paddingHorizontal: 5,
    borderRadius: 12,
    backgroundColor: '$primary',
    pointerEvents: 'none',
  },
  onBell: { top: isIOS ? 7 : 12, right: 10 },
  unreadText: {
    fontFamily: '$fontTitle',
    fontSize: 10,
    lineHeight: 12,
    textAlign: 'center',
    color: '#ffffff',
  },
});
