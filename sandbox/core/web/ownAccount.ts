import { randomUUID } from 'node:crypto';
import { storedAddress } from '../../files/store';
import type { OptionListName } from '../../seed/types';
import type { Body } from '../../service/body';
import type { Endpoints } from '../../service/endpoints';
import { Refusal } from '../../service/refusal';
import { findOption, optionLists } from '../../world/content';
import type { Settings } from '../../world/types';
import type { MemberCall } from '../account/session';
import { rename } from '../account/usernames';
import { tellFeeds } from '../profile/feedUser';

const uploadLifetime = 10 * 60 * 1000;

/** The web front end has other names for some settings. */
const settingNames: Record<string, keyof Settings> = {
  enableDailyMatch: 'dailyMatch',
  subscribedToNewsletter: 'enableSubscriptionLetter',
  openToCommunity: 'openToCommunity',
  showLocation: 'showLocation',
  pushEnabledForGroupsMarketing: 'pushEnabledForGroupsMarketing',
  emailEnabledForGroupsMarketing: 'emailEnabledForGroupsMarketing',
  pushEnabledForNewsAndTips: 'pushEnabledForNewsAndTips',
};

function chosenCodes(list: OptionListName, sent: Body): string[] {
  const codes = sent.records(list).map((option) => option.text('code'));
  const unknown = codes.find((code) => !findOption(list, code));
  if (unknown !== undefined) throw new Refusal(400, `${list} has no option "${unknown}".`);
  return codes;
}

function ownPhoto(address: string): string {
  const photo = storedAddress(address);
  if (!photo) throw new Refusal(400, 'A photo has to be uploaded before it can be shown.');
  return photo;
}

/** Members change their records on the web in the form in which they read them. */
export const ownAccountEndpoints: Endpoints<MemberCall> = {
  '/web/editMyUserAccount': ({ me, body }) => {
    const sent = body.record('userAccount').record('settings');
    for (const [name, setting] of Object.entries(settingNames))
      me.settings[setting] = sent.flag(name) ?? me.settings[setting];
  },

  '/web/editMyUserProfile': ({ sandbox, world, me, body }) => {
    const sent = body.record('userProfile');
    if (sent.text('username')) rename(world, me, sent.text('username'));
    for (const name of ['firstName', 'lastName', 'aboutMe'] as const)
      if (sent.has(name)) me.profile[name] = sent.text(name).trim() || undefined;
    for (const list of Object.keys(optionLists) as OptionListName[])
      if (sent.has(list)) me.profile.answers[list] = chosenCodes(list, sent);
    tellFeeds(sandbox.feeds, me);
  },

  '/web/getProfilePhotoUploadUrl': ({ sandbox, body }) => {
    const contentType = body.text('contentType');
    const path = `PROFILE_PIC/${randomUUID()}.${contentType === 'image/png' ? 'png' : 'jpg'}`;
    sandbox.pending.uploads.set(path, { expires: Date.now() + uploadLifetime });
    const url = `/files/${path}`;
    return { _id: url, type: 'PROFILE_PIC', contentType, url, uploadUrl: url };
  },

  '/shared/updateMyUserProfilePhoto': ({ sandbox, me, body }) => {
    const photo = ownPhoto(body.record('profilePhoto').text('url'));
    me.profile.photos = [photo, ...me.profile.photos.slice(1)];
    tellFeeds(sandbox.feeds, me);
  },

  '/shared/deleteMyUserProfilePhoto': ({ sandbox, me, body }) => {
    const photo = ownPhoto(body.text('profilePhotoId'));
    me.profile.photos = me.profile.photos.filter((one) => one !== photo);
    tellFeeds(sandbox.feeds, me);
  },
};
