import { Linking } from 'react-native';

/** Opens the URL outside the app. */
export function openExternalLink(url: string): void {
  Linking.openURL(url).catch((failure: unknown) => console.warn('openExternalLink', failure));
}
