/**
 * Describes one dialog button; dismissing the dialog triggers the `cancel` one, if any.
 */
export type DialogButton = {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};
