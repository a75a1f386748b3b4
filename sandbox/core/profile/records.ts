import type {
  CodeText,
  CoreUser,
  HydratedUserProfile,
  OptionListInputs,
  UserProfile,
} from 'quorvane-mendra-core';
import type { OptionListName } from '../../seed/types';
import { findOption } from '../../world/content';
import type { Member, World } from '../../world/types';
import { hasEitherBlocked, matchStatus } from '../community/relations';
import { answerLists } from './answers';
import { roleRecord } from './roles';

const onlineTimeoutMs = 5 * 60 * 1000;

export const isOnline = (member: Member): boolean =>
  member.alwaysOnline || member.lastSeen > Date.now() - onlineTimeoutMs;

function getChosenOptions({ profile }: Member, list: OptionListName): CodeText[] {
  return (profile.answers[list] ?? []).flatMap((code) => {
    const option = findOption(list, code);
    return option ? [{ _id: option._id, code, text: option.text }] : [];
  });
}

/** Returns a profile as the viewer sees it. */
function profileRecord(world: World, viewer: Member, member: Member) {
  const { profile, settings } = member;
  const { town, state, countryCode } = profile.place;
  const { genders, ...answers } = Object.fromEntries(
    answerLists.map((list) => [list, getChosenOptions(member, list)]),
  ) as Record<'genders' | keyof OptionListInputs, CodeText[]>;
  return {
    username: profile.username,
    profilePhotos: profile.photos.map((url) => ({ url })),
    gender: genders[0] ?? null,
    ...((viewer === member || settings.showLocation) && {
      locationInfo: {
        location: town,
        state,
        countryCode,
        countryName: findOption('countries', countryCode)?.text ?? '',
      },
    }),
    yearDiagnosed: profile.yearDiagnosed,
    monthDiagnosed: profile.monthDiagnosed,
    birthDate: profile.birthDate && `${profile.birthDate}T00:00:00.000Z`,
    aboutMe: profile.aboutMe,
    severity: profile.severity,
    ...answers,
    // Ages of the member's children. The question promises that the answer stays private.
    dependentOptions: viewer === member ? answers.dependentOptions : [],
    customIcebreakerQuestionText: profile.customIcebreaker,
    // The back end returns this text URL-encoded, and the client decodes it.
    customTriggerText: new URLSearchParams({ '': profile.customTrigger ?? '' }).toString().slice(1),
    womensHealth: profile.womensHealth,
    online: isOnline(member),
    matchRequestStatus: matchStatus(world, viewer.id, member.id),
  } satisfies UserProfile;
}

/** Returns a member as an entry in pages of members: flat, without account data. Other endpoints use `memberRecord`. */
export const memberListEntry = (
  world: World,
  viewer: Member,
  member: Member,
): HydratedUserProfile => ({
  _id: member.id,
  ...profileRecord(world, viewer, member),
});

export const settingsRecord = ({ settings }: Member) => ({
  enableDailyMatch: settings.dailyMatch,
  subscribedToNewsletter: settings.enableSubscriptionLetter,
  openToCommunity: settings.openToCommunity,
  pushEnabledForGroupsMarketing: settings.pushEnabledForGroupsMarketing,
  emailEnabledForGroupsMarketing: settings.emailEnabledForGroupsMarketing,
  pushEnabledForNewsAndTips: settings.pushEnabledForNewsAndTips,
  showLocation: settings.showLocation,
});

/** Whether the viewer may open the profile: it isn't private, and neither of the two has blocked the other. */
const canOpenProfile = (viewer: Member, member: Member): boolean =>
  viewer === member || (member.settings.openToCommunity && !hasEitherBlocked(viewer, member));

/**
 * Returns a member as the viewer sees them, without private account data. If the viewer may not open the profile, it
 * contains only the name, the first photo and the match status.
 */
export function memberRecord(world: World, viewer: Member, member: Member): CoreUser {
  const isProfileOpen = canOpenProfile(viewer, member);
  const role = roleRecord(member.role);
  const permissions = {
    ...role.permissions,
    ...(!isProfileOpen && { canOthersViewProfile: false }),
  };
  const profile = profileRecord(world, viewer, member);
  const { username, profilePhotos, matchRequestStatus } = profile;
  return {
    _id: member.id,
    userAccount: {
      oauthProvider: 'quorvane',
      role: { ...role, permissions },
      settings: settingsRecord(member),
      matching: { dailyMatchPaused: !member.settings.dailyMatch },
    },
    userProfile: isProfileOpen
      ? profile
      : { username, profilePhotos: profilePhotos.slice(0, 1), matchRequestStatus },
  };
}

/** Returns the signed-in member's own record, including private data. */
export function ownRecord(world: World, me: Member): CoreUser {
  const { userAccount, userProfile, _id } = memberRecord(world, me, me);
  const { zipCode } = me.profile.place;
  return {
    _id,
    userAccount: {
      ...userAccount,
      ...me.phone,
      emailAddress: me.emailAddress,
      externalId: me.emailAddress,
      blockStatus: {
        blockedByMe: me.blockedIds,
        blockedMe: Object.values(world.members)
          .filter(({ blockedIds }) => blockedIds.includes(me.id))
          .map(({ id }) => id),
      },
      reportStatus: { reportedPosts: me.reportedPostIds, supportedPosts: me.supportedPostIds },
      hiddenUserIds: me.hiddenIds,
      chatGroupActivities: Object.entries(me.groupVisits).map(([chatGroupId, lastViewed]) => ({
        chatGroupId,
        lastViewed,
      })),
    },
    userProfile: {
      ...userProfile,
      firstName: me.profile.firstName,
      lastName: me.profile.lastName,
      locationInfo: { ...userProfile.locationInfo, zipCode },
    },
    adsEnabled: true,
  };
}
