/*
 * Chooses which notification controls to show from two facts: whether this platform supports push,
 * and whether the phone allows it according to the store. Without support only the email switch
 * remains; with support but no permission a single row asks for it; otherwise all the switches
 * appear. Since the permission comes from the store, a change there swaps the row and the switches
 * without further code.
 */
import { useState } from 'react';
import { Pressable } from 'react-native';
import { SettingsSwitchRow } from '@/components/forms/choices/SettingsSwitchRow';
import { PushOptInSettingsModal } from '@/components/overlays/PushOptInSettingsModal';
import { push } from '@/platform/push';
import { constants } from '@/resources/constants';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { useAppSelector } from '@/store';
import { SettingsSubSectionHeader } from '../widgets/SettingsSectionHeader';
import { SettingSwitch } from './SettingSwitch';

const texts = strings.settings;

/** Row that asks for the push permission when tapped. Shown instead of the switches while the phone blocks notifications. */
function PushPermissionRow() {
  const user = useAppSelector((state) => state.user);
  const [isGuideShown, setIsGuideShown] = useState(false);
  // A granted permission is passed on to the service. A refusal opens the guide instead, because a
  // phone may not show its own permission prompt a second time.
  const requestPermission = async () => {
    const isGranted = await PushNotificationService.promptPushPermission();
    if (isGranted) await PushNotificationService.syncOsPushPermission();
    else setIsGuideShown(true);
  };
  // The Pressable around the row handles the tap, so the row hides its toggle and just shows the
  // text for "off". The guide is its sibling, and so taps inside it don't ask for the permission
  // again.
  return (
    <>
      <Pressable
        role="button"
        onPress={() => void requestPermission()}
        {...qvTestID(testIds.SETTINGS_PUSH_NOTIFICATIONS_SWITCH)}
      >
        <SettingsSwitchRow
          isLastItem
          hideToggle
          enableNotificationsSubtext
          on={false}
          toggleText={strings.labels.off}
        >
          {texts.pushNotifications}
        </SettingsSwitchRow>
      </Pressable>
      <PushOptInSettingsModal
        isVisible={isGuideShown}
        hide={() => setIsGuideShown(false)}
        user={user}
      />
    </>
  );
}

/** Heading for live discussions, and the switch for emails about them. */
function LiveDiscussionEmails({ isLastItem }: { isLastItem?: boolean }) {
  // The caller decides about `isLastItem`, because this block ends the section when it stands
  // alone but has more switches after it when push is allowed.
  return (
    <>
      <SettingsSubSectionHeader>{texts.liveDiscussions}</SettingsSubSectionHeader>
      <SettingSwitch
        dimmedText
        noBottomBorderLine
        isLastItem={isLastItem}
        setting={constants.SETTINGS_GROUPS_EMAIL_NOTIFICATIONS}
        testID={testIds.SETTINGS_GROUPS_EMAIL_NOTIFICATIONS_SWITCH}
      >
        {texts.liveDiscussionEmailNotificationText}
      </SettingSwitch>
    </>
  );
}

export function NotificationSettings() {
  // The hook comes before the returns below, as hooks must not be skipped on some renders.
  const isPushAllowed = useAppSelector(({ user }) => user.settings.osPushPermissions);
  // Support is tested first. On a platform without push the permission could never be granted
  // there, and the row asking for it would be a dead end.
  if (!push.isSupported) return <LiveDiscussionEmails isLastItem />;
  // While the phone blocks notifications, this replaces the email switch as well, not just the
  // switches for push.
  if (!isPushAllowed) return <PushPermissionRow />;
  // The push switch for live discussions has no heading of its own. It belongs under the one that
  // LiveDiscussionEmails draws, so the two must stay next to each other in this order.
  return (
    <>
      <SettingSwitch
        noBottomBorderLine
        setting={constants.SETTINGS_MESSAGE_NOTIFICATIONS}
        subtext={texts.messagesNotificationsSubtext}
        testID={testIds.SETTINGS_MESSAGE_NOTIFICATIONS_SWITCH}
      >
        {texts.messages}
      </SettingSwitch>
      <LiveDiscussionEmails />
      <SettingSwitch
        dimmedText
        setting={constants.SETTINGS_GROUPS_PUSH_NOTIFICATIONS}
        testID={testIds.SETTINGS_GROUPS_PUSH_NOTIFICATIONS_SWITCH}
      >
        {texts.liveDiscussionPushNotificationText}
      </SettingSwitch>
      <SettingSwitch
        isLastItem
        setting={constants.SETTINGS_NEWS_TIPS_NOTIFICATIONS}
        subtext={texts.alertsNotificationsSubtext}
        testID={testIds.SETTINGS_NEWS_TIPS_NOTIFICATIONS_SWITCH}
      >
        {texts.newsAndTips}
      </SettingSwitch>
    </>
  );
}
