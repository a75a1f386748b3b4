/*
 * Lets signed-in members change their own settings, profile and photos. The handlers edit `me` in
 * place, and those that touch the profile or photos finish with `updateFeedUser`, so that the
 * feeds learn of the new values. A new photo takes two requests: the first reserves a path in
 * `sandbox.pending.uploads` and returns its URL, and a later one names that URL to make it the
 * first photo.
 */
import { randomUUID } from 'node:crypto';
import { toStoredUrl } from '../../files/store';
import type { OptionListName } from '../../seed/types';
import type { Body } from '../../service/body';
import type { Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { findOption, optionLists } from '../../world/content';
import type { Settings } from '../../world/types';
import type { MemberCall } from '../account/session';
import { changeUsername } from '../account/usernames';
import { updateFeedUser } from '../profile/feedUser';

const uploadLifetimeMs = 10 * 60 * 1000;

/** Settings by their names in requests of the web front end. */
const settingsByWebName: Record<string, keyof Settings> = {
  enableDailyMatch: 'dailyMatch',
  subscribedToNewsletter: 'enableSubscriptionLetter',
  openToCommunity: 'openToCommunity',
  showLocation: 'showLocation',
  pushEnabledForGroupsMarketing: 'pushEnabledForGroupsMarketing',
  emailEnabledForGroupsMarketing: 'emailEnabledForGroupsMarketing',
  pushEnabledForNewsAndTips: 'pushEnabledForNewsAndTips',
};

/**
 * Checks the whole list before returning, so one unknown code rejects it and the old answers to
 * that list stay.
 */
function parseCodes(list: OptionListName, profile: Body): string[] {
  const codes = profile.records(list).map((option) => option.text('code'));
  // The result is compared with `undefined` below because an unknown code can be an empty string,
  // which a plain truth test would let through.
  const unknown = codes.find((code) => !findOption(list, code));
  if (unknown !== undefined) throw new HttpError(400, `${list} has no option "${unknown}".`);
  return codes;
}

/**
 * Both photo handlers use the form that `toStoredUrl` returns, so that deleting can find a photo
 * by comparing strings.
 */
function requireStoredPhoto(url: string): string {
  const photo = toStoredUrl(url);
  if (!photo) throw new HttpError(400, 'A photo has to be uploaded before it can be shown.');
  return photo;
}

/**
 * For the web front end, a separate client built with `quorvane-mendra-core/web`. It sends changed fields in the same nested
 * records in which it receives them.
 */
export const ownAccountEndpoints: Endpoints<MemberCall> = {
  '/web/editMyUserAccount': ({ me, body }) => {
    // A setting that the request leaves out keeps its value. An explicit false is stored, since
    // `??` falls back only on null or undefined: `enableDailyMatch: false` sets `dailyMatch` to
    // false.
    const changes = body.record('userAccount').record('settings');
    for (const [name, setting] of Object.entries(settingsByWebName))
      me.settings[setting] = changes.flag(name) ?? me.settings[setting];
  },

  '/web/editMyUserProfile': ({ sandbox, world, me, body }) => {
    const changes = body.record('userProfile');
    // An empty username is ignored, so it can't be cleared. The change comes first so that an
    // error from it leaves the other fields untouched.
    if (changes.text('username')) changeUsername(world, me, changes.text('username'));
    // A missing field stays as it is, while a blank one is cleared: "  " is trimmed to "" and
    // stored as undefined.
    for (const name of ['firstName', 'lastName', 'aboutMe'] as const)
      if (changes.has(name)) me.profile[name] = changes.text(name).trim() || undefined;
    // A list that is sent replaces the earlier answers as a whole; nothing is merged.
    for (const list of Object.keys(optionLists) as OptionListName[])
      if (changes.has(list)) me.profile.answers[list] = parseCodes(list, changes);
    updateFeedUser(sandbox.feeds, me);
  },

  '/web/getProfilePhotoUploadUrl': ({ sandbox, body }) => {
    const contentType = body.text('contentType');
    // Any content type other than image/png gets the extension jpg.
    const path = `PROFILE_PIC/${randomUUID()}.${contentType === 'image/png' ? 'png' : 'jpg'}`;
    // The key is the path without the leading "/files/" of the URL.
    sandbox.pending.uploads.set(path, { expires: Date.now() + uploadLifetimeMs });
    const url = `/files/${path}`;
    // The URL is also the photo's id, see `deleteMyUserProfilePhoto`.
    return { _id: url, type: 'PROFILE_PIC', contentType, url, uploadUrl: url };
  },

  '/shared/updateMyUserProfilePhoto': ({ sandbox, me, body }) => {
    const photo = requireStoredPhoto(body.record('profilePhoto').text('url'));
    // Only the first photo is replaced: with [a, b] stored, uploading c gives [c, b]. With no
    // photos yet, the result is [c].
    me.profile.photos = [photo, ...me.profile.photos.slice(1)];
    updateFeedUser(sandbox.feeds, me);
  },

  '/shared/deleteMyUserProfilePhoto': ({ sandbox, me, body }) => {
    const photo = requireStoredPhoto(body.text('profilePhotoId'));
    me.profile.photos = me.profile.photos.filter((url) => url !== photo);
    updateFeedUser(sandbox.feeds, me);
  },
};
