import type { ReactNode } from 'react';
import { Pressable, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../../QVText';
import { Toggle } from './Toggle';

type Props = {
  children: ReactNode;
  on: boolean;
  onChange?: (on: boolean) => void;
  disabled?: boolean;
  subtext?: string;
  /** Explains where to enable notifications, unless there is a `subtext`. */
  enableNotificationsSubtext?: boolean;
  /** Extends the line below the row to its full width. */
  isLastItem?: boolean;
  noBottomBorderLine?: boolean;
  dimmedText?: boolean;
  hideToggle?: boolean;
  /** Shown instead of the switch if `hideToggle` is set. */
  toggleText?: string;
  /** `row` only has an effect with `isLastItem` or `noBottomBorderLine`, and `toggle` only with `noBottomBorderLine`. */
  styles?: {
    row?: StyleProp<ViewStyle>;
    text?: StyleProp<TextStyle>;
    toggle?: StyleProp<ViewStyle>;
  };
  testID?: string;
  accessible?: boolean;
  /** Accessible name of the switch if `children` isn't a string. */
  accessibilityLabel?: string;
};

/** Switch with a label. It is a controlled component: the parent has to update `on`. */
export function SettingsSwitchRow({
  children,
  on,
  onChange,
  disabled = false,
  subtext,
  enableNotificationsSubtext = false,
  isLastItem = false,
  noBottomBorderLine = false,
  dimmedText = false,
  hideToggle = false,
  toggleText,
  styles: custom = {},
  testID,
  accessible,
  accessibilityLabel,
}: Props) {
  const styles = useStyles();
  // By default, the line below a row is as wide as its content. A last row has a line of full width instead.
  const hasNoInsetLine = isLastItem || noBottomBorderLine;
  const accessibleName = typeof children === 'string' ? children : accessibilityLabel;

  const switchRow = (
    <View style={[(hasNoInsetLine && custom.row) || styles.row, !hasNoInsetLine && styles.border]}>
      {/* The switch has its own accessible label. A press on the visible label toggles it too. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        disabled={disabled || hideToggle}
        onPress={() => onChange?.(!on)}
        style={styles.label}
      >
        <QVText style={dimmedText ? styles.dimmed : [styles.text, custom.text]}>{children}</QVText>
        {subtext ? <QVText style={styles.subtext}>{subtext}</QVText> : null}
        {!subtext && enableNotificationsSubtext ? (
          <QVText style={styles.subtext}>
            {strings.settings.enableNotificationsSubtext}
            <QVText style={styles.link}>{strings.settings.settings}</QVText>
          </QVText>
        ) : null}
      </Pressable>
      {hideToggle ? (
        toggleText && <QVText style={styles.toggleText}>{toggleText}</QVText>
      ) : (
        <View style={noBottomBorderLine && custom.toggle}>
          <Toggle
            label={accessibleName}
            on={on}
            disabled={disabled}
            onChange={onChange}
            {...{ testID, accessible }}
          />
        </View>
      )}
    </View>
  );
  return isLastItem ? <View style={styles.border}>{switchRow}</View> : switchRow;
}

const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    marginHorizontal: 16,
    paddingVertical: 8,
  },
  border: { borderBottomWidth: 1, borderBottomColor: '$listsBorderColor' },
  label: { flex: 1, minHeight: 36, justifyContent: 'center' },
  text: { fontSize: 16, lineHeight: 22 },
  dimmed: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  subtext: { marginTop: 2, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  link: { color: '$primary' },
  toggleText: { fontSize: 16, color: '$feedHeaderSecondaryText' },
});
