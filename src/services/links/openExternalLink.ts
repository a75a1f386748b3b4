import { Linking } from 'react-native';

/** Hands the address to the system, which opens it outside the app. */
export function openExternalLink(address: string): void {
  Linking.openURL(address).catch((failure: unknown) => console.warn('openExternalLink', failure));
}
