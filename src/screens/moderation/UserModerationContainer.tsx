/*
 * Offers two follow-up actions on a member, hiding and blocking, as rows built from one table.
 * Pressing a row runs its entry through `runOption`, which calls the service, shows the entry's
 * success or error toast, and closes the page after a success. The rows share one
 * `useExclusiveAction`, so the spinner covers both. The two Done buttons close the page without
 * calling either service.
 */
import { Image } from '@/platform/Image';
import { useEffect } from 'react';
import { Pressable, View } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { formatString, strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { closePage } from '@/services/navigation/closePage';
import { blockMember, hideMember, getMemberName } from '@/services/members/moderation';
import { useModeratedMember } from './useModeratedMember';
import { useExclusiveAction } from '@/components/overlays/useExclusiveAction';

/**
 * Read at module level because `options` below needs the texts. They are taken once, when the
 * module loads, and not on each render.
 */
const { block, errors, groups, hide, labels, moderation, report } = strings;

/** Further actions that the member can take after a report. */
const options = [
  {
    title: hide.headerTitle,
    text: hide.subtext,
    action: hideMember,
    successMessage: hide.successMessage,
    errorMessage: errors.hideUser,
  },
  {
    title: block.headerTitle,
    text: block.subtext,
    action: blockMember,
    successMessage: groups.blockUserSuccess,
    errorMessage: errors.blockUser,
  },
];

/** Shown after each report. Offers to hide or block the reported member. */
export function UserModerationContainer({
  navigation,
  route,
}: ScreenProps<'UserModerationContainer'>) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  // The report's details page puts these two values into the route when it replaces its own pages
  // with this one.
  const { userToReport, channelType } = route.params ?? {};
  const { isBusy, run } = useExclusiveAction();
  const person = useModeratedMember(userToReport);
  const name = getMemberName(person);
  const close = () => closePage({ navigation, key: route.key });

  useEffect(() => QVErrorTracker.leaveBreadcrumb(analyticsEvents.BLOCK_USER_SCREEN), []);
  useFormHeader({ title: report.navTitle, buttonText: labels.done, onPressButton: close });

  // Both actions take the person and the channel type and may resolve to 'signedOut'; a new entry
  // in `options` has to keep to the same contract. Failures of the action are caught here, so they
  // don't reach `run`.
  const runOption = async ({ action, successMessage, errorMessage }: (typeof options)[number]) => {
    try {
      // Without this return, a sign-out would be announced as a success.
      if ((await action(person, channelType)) === 'signedOut') return;
    } catch (failure) {
      QVErrorTracker.notify(failure);
      // The page stays open, so that the member can try again or choose the other row.
      QVAlerts.showToast(errorMessage);
      return;
    }
    QVAlerts.showToast(formatString(successMessage, name));
    close();
  };

  return (
    <>
      <FormPage
        heading={moderation.thanksTitle}
        buttons={
          <FormButton text={labels.done} onPress={close} {...qvTestID(testIds.CTA_DONE_BUTTON)} />
        }
      >
        <QVText style={styles.subtitle}>{moderation.thanksSubtitle}</QVText>
        <QVText style={styles.info}>{moderation.thanksInfo}</QVText>
        {options.map((option) => (
          <Pressable
            key={option.title}
            role="button"
            onPress={() => void run(() => runOption(option))}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <View style={styles.texts}>
              <QVText style={styles.title}>{formatString(option.title, name)}</QVText>
              <QVText style={styles.text}>{option.text}</QVText>
            </View>
            <Image source={images.icons.chevronRight} tintColor={$grayIcon} style={styles.icon} />
          </Pressable>
        ))}
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}

/**
 * In `row`, the side margins of -16 and the padding of 16 cancel out: the texts line up with those
 * above, while the borders and the pressed colour reach 16 further out on each side. The top
 * margin of -1 lays a row's upper border over the lower border of the row before, so that one line
 * shows between them instead of two.
 */
const useStyles = createStyles({
  subtitle: { fontFamily: '$fontTitle', lineHeight: 22 },
  info: { marginTop: 4, marginBottom: 24, lineHeight: 22 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: -16,
    marginTop: -1,
    padding: 16,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: '$listsBorderColor',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  texts: { flex: 1 },
  title: { fontFamily: '$fontPrimaryMedium', lineHeight: 22 },
  text: { marginTop: 4, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  icon: { width: 20, height: 20 },
});
