import { createStyles } from '@/resources/createStyles';

/** Styles shared by `LB` and `MR`. */
export const useAdBannerStyles = createStyles({
  advertisementText: {
    marginTop: 5,
    marginBottom: 0,
    fontSize: 9,
    lineHeight: 14,
    textAlign: 'center',
    color: '$advertisementText',
  },
  adRevenueDisclaimerText: {
    marginTop: 5,
    paddingHorizontal: 16,
    fontSize: 11,
    textAlign: 'center',
    color: '$advertisementText',
  },
  adRevenueText: { textDecorationLine: 'underline' },
  closeButton: { position: 'absolute', top: -8, right: -8 },
  center: { alignItems: 'center' },
  mr: { marginVertical: 10 },
  lb: { width: '100%', paddingBottom: 5, alignItems: 'center', backgroundColor: '$white' },
  lbSticky: { position: 'absolute', bottom: 0 },
});
