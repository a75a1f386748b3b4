import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type AdPageHandle = { run: (script: string) => void };

export type AdPageViewProps = {
  ref?: Ref<AdPageHandle>;
  html: string;
  /** The address that the page counts as loaded from. */
  baseUrl?: string;
  onMessage: (text: string) => void;
  /** The ad leads to another page. The slot keeps its own. */
  onLeave: (address: string) => void;
  style?: StyleProp<ViewStyle>;
};
