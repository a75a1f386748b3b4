/*
 * Turns the fields of a profile request into a `Profile`. `mergeProfile` is the entry point: it
 * keeps the previous value of each field that the request doesn't contain and leaves the rest to
 * the parse functions, which answer input that doesn't fit with a 400. The result is a new object
 * and `previous` isn't modified, so the caller decides when the change takes effect. New photos,
 * however, are stored in the world during the merge.
 */
import {
  multipleChoices,
  normalizeAndValidateWomensHealth,
  singleChoices,
} from 'quorvane-mendra-core';
import { storeImage, toStoredUrl } from '../../files/store';
import { findPlaceByZip } from '../../geocode/places';
import type { OptionListName } from '../../seed/types';
import type { Body } from '../../service/body';
import { HttpError } from '../../service/httpError';
import { findOption } from '../../world/content';
import type { Answers, Place, Profile, World } from '../../world/types';

/** Request fields of the single-choice and the multiple-choice questions, each with its option list. */
const singleChoiceFields = [
  ['genderCode', 'genders'],
  ...Object.entries(singleChoices).map(([list, { code }]) => [code, list]),
] as [field: string, list: OptionListName][];
/**
 * The pairs come from the client library's own table, so the fields accepted here follow the
 * questions it defines.
 */
const multipleChoiceFields = Object.entries(multipleChoices).map(([list, { codes }]) => [
  codes,
  list,
]) as [field: string, list: OptionListName][];

/** The option lists of all profile questions. */
export const answerLists = [...singleChoiceFields, ...multipleChoiceFields].map(([, list]) => list);

/**
 * Returns only the lists that the request mentions, because `mergeProfile` spreads them over the
 * previous answers. `childStatus` has to be explicitly false to empty the list of ages. A missing
 * one changes nothing.
 */
function parseAnswers(request: Body): Answers {
  const answers: Answers = {};
  for (const [field, list] of singleChoiceFields)
    if (request.has(field)) answers[list] = [request.text(field)];
  for (const [field, list] of multipleChoiceFields)
    if (request.has(field)) answers[list] = request.texts(field);
  // The options of this list are the ages of the member's children.
  if (request.flag('childStatus') === false) answers.dependentOptions = [];
  for (const [field, list] of [...singleChoiceFields, ...multipleChoiceFields]) {
    // Empty codes are dropped before validation. A single choice sent as "" is first [""] and then
    // [], which passes the check and replaces the previous answer with none.
    const codes = answers[list]?.filter(Boolean);
    const unknown = codes?.find((code) => !findOption(list, code));
    if (unknown !== undefined) throw new HttpError(400, `${field} has no option "${unknown}".`);
    if (codes) answers[list] = codes;
  }
  return answers;
}

/** Looks the place up by country and ZIP code. The place name in the request is ignored, because it may be outdated. */
function parsePlace(request: Body, previous: Place | undefined): Place {
  const zipCode = request.has('zipCode') ? request.text('zipCode') : (previous?.zipCode ?? '');
  // Without any country, a ZIP code implies the US: "10001" alone gives "US". If the ZIP code is
  // empty too, the result is "" and the next line returns an empty place.
  const countryCode = request.text('countryCode') || previous?.countryCode || (zipCode && 'US');
  if (!countryCode) return { town: '', state: '', countryCode, zipCode };
  if (countryCode !== 'US') {
    if (!findOption('countries', countryCode))
      throw new HttpError(400, 'We don’t know this country.');
    // ZIP codes are looked up only for the US. An unchanged foreign country keeps its stored
    // place, and a new one starts without town and ZIP code.
    return countryCode === previous?.countryCode
      ? previous
      : { town: '', state: '', countryCode, zipCode: '' };
  }
  // An unchanged ZIP code keeps the stored place without a new lookup.
  if (previous && zipCode === previous.zipCode && previous.countryCode === 'US') return previous;
  return zipCode ? requirePlace(zipCode) : { town: '', state: '', countryCode, zipCode };
}

export function requirePlace(zipCode: string): Place {
  const place = findPlaceByZip(zipCode);
  if (!place) throw new HttpError(400, 'We can’t find this ZIP code.');
  return place;
}

/** Stores new photos, which are sent as base64. Existing ones are sent as URLs. */
function savePhotos(world: World, request: Body): string[] {
  // The order matters, because the first photo is the one shown with posts. If `profilePic` is
  // empty, the first extra photo moves up to its position.
  return [request.text('profilePic'), ...request.texts('extraProfilePics')]
    .filter(Boolean)
    .map((photo) => {
      // Whatever is neither a web address nor a path under /files/ is taken as base64. The header
      // of a data URL is cut off first, so "data:image/png;base64,AAAA" becomes "AAAA".
      if (!/^(https?:|\/files\/)/.test(photo)) {
        const base64 = photo.replace(/^data:[^,]*,/, '');
        return storeImage(world, 'PROFILE_PIC', Buffer.from(base64, 'base64'));
      }
      const url = toStoredUrl(photo);
      if (!url) throw new HttpError(400, 'A photo has to be uploaded before it can be shown.');
      return url;
    });
}

function parseBirthDate(request: Body): string | undefined {
  const date = request.text('birthDate');
  if (!date) return undefined;
  // The pattern checks only the shape. `Date.parse` then rejects values such as "1980-13-01",
  // which has the right shape but no valid month.
  if (!/^\d{4}-\d\d-\d\d$/.test(date) || Number.isNaN(Date.parse(date)))
    throw new HttpError(400, 'This is not a date of birth.');
  return date;
}

/**
 * Validates the merged whole and not just the fields sent, so new values are checked together with
 * the stored ones. A yes-or-no field that is sent without a usable value becomes null, while one
 * that isn't sent keeps its previous value.
 */
function parseHealth(request: Body, previous: Profile['womensHealth']): Profile['womensHealth'] {
  const valueIfSent = <T>(field: string, value: T, previousValue: T) =>
    request.has(field) ? value : previousValue;
  const { pathology } = previous;
  const textIfSent = (field: string, previousValue: string | null | undefined) =>
    valueIfSent(field, request.text(field), previousValue);
  try {
    return normalizeAndValidateWomensHealth({
      menopausal: textIfSent('pathology2MenopauseStatus', previous.menopausal),
      pregnant: valueIfSent('pregnancy', request.flag('pregnancy') ?? null, previous.pregnant),
      pathology: {
        answered: valueIfSent(
          'pathology1Answered',
          request.flag('pathology1Answered') ?? null,
          pathology?.answered,
        ),
        er: textIfSent('pathology1Er', pathology?.er),
        pr: textIfSent('pathology1Pr', pathology?.pr),
        her2: textIfSent('pathology1Her2', pathology?.her2),
      },
    });
  } catch (error) {
    // Passes the validation message on to the client as a 400.
    throw new HttpError(400, error instanceof Error ? error.message : String(error));
  }
}

/** Returns the icebreaker question if the member wrote it. If it was chosen from the list, the request contains its code. */
const getCustomIcebreaker = (request: Body) =>
  request.text('questionCode') ? undefined : request.text('questionText').trim() || undefined;

const emptyProfile: Omit<Profile, 'place'> = {
  username: '',
  photos: [],
  answers: {},
  womensHealth: {},
};

/** Null means "not diagnosed yet", undefined means no answer. */
const parseYearDiagnosed = (request: Body): number | null | undefined =>
  request.raw('yearDiagnosed') === null ? null : request.number('yearDiagnosed') || undefined;

/** Returns the profile with the fields in the request updated. The username is changed separately. */
export function mergeProfile(world: World, request: Body, previous?: Profile): Profile {
  const profile = { ...emptyProfile, ...previous };
  // Blank text clears the field: "  " is trimmed to "" and becomes undefined.
  const textIfSent = (field: string, previousValue: string | undefined) =>
    request.has(field) ? request.text(field).trim() || undefined : previousValue;
  // Here 0 means no answer and becomes undefined. `severity` is read without this fallback, so a 0
  // is kept there.
  const numberIfSent = (field: string, previousValue: number | undefined) =>
    request.has(field) ? request.number(field) || undefined : previousValue;
  // Extra photos are read only if `profilePic` is sent as well. Without it, all stored photos
  // stay.
  return {
    username: profile.username,
    firstName: textIfSent('firstName', profile.firstName),
    lastName: textIfSent('lastName', profile.lastName),
    birthDate: request.has('birthDate') ? parseBirthDate(request) : profile.birthDate,
    place: parsePlace(request, previous?.place),
    yearDiagnosed: request.has('yearDiagnosed')
      ? parseYearDiagnosed(request)
      : profile.yearDiagnosed,
    monthDiagnosed: numberIfSent('monthDiagnosed', profile.monthDiagnosed),
    aboutMe: textIfSent('aboutMe', profile.aboutMe),
    severity: request.has('severity') ? request.number('severity') : profile.severity,
    photos: request.has('profilePic') ? savePhotos(world, request) : profile.photos,
    answers: { ...profile.answers, ...parseAnswers(request) },
    customIcebreaker: request.has('questionText')
      ? getCustomIcebreaker(request)
      : profile.customIcebreaker,
    customTrigger: textIfSent('customTriggerText', profile.customTrigger),
    womensHealth: parseHealth(request, profile.womensHealth),
  };
}
