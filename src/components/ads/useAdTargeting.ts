import { useColorScheme } from 'react-native';
import { constants } from '@/resources/constants';
import type { UserState } from '@/store';

type AdMember = Pick<UserState, 'diseaseTypeCode' | 'severity'>;

const withoutHyphens = (text: string) => text.replaceAll('-', '');

/** What an ad may be chosen by: the member's condition and the look of the page. */
export function useAdTargeting({ diseaseTypeCode, severity }: AdMember, theme?: string) {
  const system = useColorScheme() === 'dark' ? 'dark' : 'light';
  return {
    [constants.AD_DISEASE_TYPE_KEY]: withoutHyphens(diseaseTypeCode) || String(severity ?? ''),
    [constants.AD_DFP_THEME_PARAMETER]: theme ? withoutHyphens(theme) : system,
  };
}
