import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type AdPageHandle = { runScript: (script: string) => void };

export type AdPageViewProps = {
  ref?: Ref<AdPageHandle>;
  html: string;
  /** The URL from which the page appears to be loaded. */
  baseUrl?: string;
  onMessage: (text: string) => void;
  /** Called when the ad navigates to another page. The slot itself stays on its own page. */
  onNavigate: (url: string) => void;
  style?: StyleProp<ViewStyle>;
};
