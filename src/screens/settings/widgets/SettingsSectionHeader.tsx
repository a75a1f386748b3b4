/*
 * Lays out the settings in titled sections. `SettingsSection` puts its title in a
 * `SettingsSectionHeader` above its children, while `SettingsSubSectionHeader` is for use among
 * those children. The three share one style sheet, so a change to `frame` affects both kinds of
 * heading.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';

/** Heading of a section. */
export function SettingsSectionHeader({ children }: { children: string }) {
  const styles = useStyles();
  return (
    <View style={styles.frame}>
      <QVText role="heading" style={styles.title}>
        {children}
      </QVText>
    </View>
  );
}

/** Heading of a few rows within a section. */
export function SettingsSubSectionHeader({ children }: { children: string }) {
  const styles = useStyles();
  // Reuses the frame with its top border and adds a margin above it. `aria-level` ranks this
  // heading, as both kinds have the role `heading`.
  return (
    <View style={[styles.frame, styles.subSection]}>
      <QVText role="heading" aria-level={3} style={styles.subSectionTitle}>
        {children}
      </QVText>
    </View>
  );
}

/** Section with a heading. */
export function SettingsSection({ title, children }: PropsWithChildren<{ title: string }>) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <SettingsSectionHeader>{title}</SettingsSectionHeader>
      {children}
    </View>
  );
}

/**
 * The white of a section starts below its margin, so the gap of 10 shows the background of the
 * page.
 */
const useStyles = createStyles({
  section: { marginTop: 10, backgroundColor: '$white' },
  frame: {
    paddingTop: 16,
    paddingBottom: 4,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderTopColor: '$listsBorderColor',
  },
  title: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  subSection: { marginTop: 10 },
  subSectionTitle: { fontSize: 16, lineHeight: 22 },
});
