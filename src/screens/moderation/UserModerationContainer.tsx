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
import { blockMember, hideMember, nameOf } from '@/services/members/memberSteps';
import { useMemberOf } from './useMemberOf';
import { useOneAtATime } from '@/components/overlays/useOneAtATime';

const { block, errors, groups, hide, labels, moderation, report } = strings;

/** What else can be done about somebody whom the member has just reported. */
const choices = [
  {
    title: hide.headerTitle,
    text: hide.subtext,
    act: hideMember,
    done: hide.successMessage,
    failed: errors.hideUser,
  },
  {
    title: block.headerTitle,
    text: block.subtext,
    act: blockMember,
    done: groups.blockUserSuccess,
    failed: errors.blockUser,
  },
];

/** Follows every report. */
export function UserModerationContainer({
  navigation,
  route,
}: ScreenProps<'UserModerationContainer'>) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  const { userToReport, channelType } = route.params ?? {};
  const { isBusy, run } = useOneAtATime();
  const person = useMemberOf(userToReport);
  const name = nameOf(person);
  const close = () => closePage({ navigation, key: route.key });

  useEffect(() => QVErrorTracker.leaveBreadcrumb(analyticsEvents.BLOCK_USER_SCREEN), []);
  useFormHeader({ title: report.navTitle, buttonText: labels.done, onPressButton: close });

  const choose = async ({ act, done, failed }: (typeof choices)[number]) => {
    try {
      if ((await act(person, channelType)) === 'signedOut') return;
    } catch (failure) {
      QVErrorTracker.notify(failure);
      QVAlerts.showToast(failed);
      return;
    }
    QVAlerts.showToast(formatString(done, name));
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
        {choices.map((choice) => (
          <Pressable
            key={choice.title}
            role="button"
            onPress={() => void run(() => choose(choice))}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <View style={styles.texts}>
              <QVText style={styles.title}>{formatString(choice.title, name)}</QVText>
              <QVText style={styles.text}>{choice.text}</QVText>
            </View>
            <Image source={images.icons.chevronRight} tintColor={$grayIcon} style={styles.icon} />
          </Pressable>
        ))}
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}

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
