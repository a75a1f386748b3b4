import { useColorScheme } from 'react-native';
import { constants } from '@/resources/constants';
import type { UserState } from '@/store';

type AdMember = Pick<UserState, 'diseaseTypeCode' | 'severity'>;

const withoutHyphens = (text: string) => text.replaceAll('-', '');

/** Returns the key-value pairs for choosing an ad: the member's disease type or severity, and the colour theme. */
export function useAdTargeting({ diseaseTypeCode, severity }: AdMember, theme?: string) {
  const systemTheme = useColorScheme() === 'dark' ? 'dark' : 'light';
  return {
    [constants.AD_DISEASE_TYPE_KEY]: withoutHyphens(diseaseTypeCode) || String(severity ?? ''),
    [constants.AD_DFP_THEME_PARAMETER]: theme ? withoutHyphens(theme) : systemTheme,
  };
}
