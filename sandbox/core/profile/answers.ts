import {
  multipleChoices,
  normalizeAndValidateWomensHealth,
  singleChoices,
} from 'quorvane-mendra-core';
import { storePicture, storedAddress } from '../../files/store';
import { placeOfZip } from '../../geocode/places';
import type { OptionListName } from '../../seed/types';
import type { Body } from '../../service/body';
import { Refusal } from '../../service/refusal';
import { findOption } from '../../world/content';
import type { Answers, Place, Profile, World } from '../../world/types';

/** Under which name the app sends the answer to each question with one answer, and with several. */
const single = [
  ['genderCode', 'genders'],
  ...Object.entries(singleChoices).map(([list, { code }]) => [code, list]),
] as [field: string, list: OptionListName][];
const several = Object.entries(multipleChoices).map(([list, { codes }]) => [codes, list]) as [
  field: string,
  list: OptionListName,
][];

/** The lists that members answer from. */
export const answerLists = [...single, ...several].map(([, list]) => list);

function sentAnswers(sent: Body): Answers {
  const answers: Answers = {};
  for (const [field, list] of single) if (sent.has(field)) answers[list] = [sent.text(field)];
  for (const [field, list] of several) if (sent.has(field)) answers[list] = sent.texts(field);
  if (sent.flag('childStatus') === false) answers.dependentOptions = [];
  for (const [field, list] of [...single, ...several]) {
    const codes = answers[list]?.filter(Boolean);
    const unknown = codes?.find((code) => !findOption(list, code));
    if (unknown !== undefined) throw new Refusal(400, `${field} has no option "${unknown}".`);
    if (codes) answers[list] = codes;
  }
  return answers;
}

/** Worked out here: the place that the app shows may be an older one. */
function sentPlace(sent: Body, former: Place | undefined): Place {
  const zipCode = sent.has('zipCode') ? sent.text('zipCode') : (former?.zipCode ?? '');
  const countryCode = sent.text('countryCode') || former?.countryCode || (zipCode && 'US');
  if (!countryCode) return { town: '', state: '', countryCode, zipCode };
  if (countryCode !== 'US') {
    if (!findOption('countries', countryCode))
      throw new Refusal(400, 'We don’t know this country.');
    return countryCode === former?.countryCode
      ? former
      : { town: '', state: '', countryCode, zipCode: '' };
  }
  if (former && zipCode === former.zipCode && former.countryCode === 'US') return former;
  return zipCode ? requirePlace(zipCode) : { town: '', state: '', countryCode, zipCode };
}

export function requirePlace(zipCode: string): Place {
  const place = placeOfZip(zipCode);
  if (!place) throw new Refusal(400, 'We can’t find this ZIP code.');
  return place;
}

/** A photo comes as its address when it is stored already, and as base64 when it is new. */
function sentPhotos(world: World, sent: Body): string[] {
  return [sent.text('profilePic'), ...sent.texts('extraProfilePics')]
    .filter(Boolean)
    .map((photo) => {
      if (!/^(https?:|\/files\/)/.test(photo)) {
        const base64 = photo.replace(/^data:[^,]*,/, '');
        return storePicture(world, 'PROFILE_PIC', Buffer.from(base64, 'base64'));
      }
      const address = storedAddress(photo);
      if (!address) throw new Refusal(400, 'A photo has to be uploaded before it can be shown.');
      return address;
    });
}

function sentBirthDate(sent: Body): string | undefined {
  const date = sent.text('birthDate');
  if (!date) return undefined;
  if (!/^\d{4}-\d\d-\d\d$/.test(date) || Number.isNaN(Date.parse(date)))
    throw new Refusal(400, 'This is not a date of birth.');
  return date;
}

function sentHealth(sent: Body, former: Profile['womensHealth']): Profile['womensHealth'] {
  const now = <T>(field: string, value: T, before: T) => (sent.has(field) ? value : before);
  const { pathology } = former;
  const receptor = (field: string, before: string | null | undefined) =>
    now(field, sent.text(field), before);
  try {
    return normalizeAndValidateWomensHealth({
      menopausal: receptor('pathology2MenopauseStatus', former.menopausal),
      pregnant: now('pregnancy', sent.flag('pregnancy') ?? null, former.pregnant),
      pathology: {
        answered: now(
          'pathology1Answered',
          sent.flag('pathology1Answered') ?? null,
          pathology?.answered,
        ),
        er: receptor('pathology1Er', pathology?.er),
        pr: receptor('pathology1Pr', pathology?.pr),
        her2: receptor('pathology1Her2', pathology?.her2),
      },
    });
  } catch (error) {
    throw new Refusal(400, error instanceof Error ? error.message : String(error));
  }
}

/** The text of a listed question comes along as well; only without a code it is the member's own. */
const ownQuestion = (sent: Body) =>
  sent.text('questionCode') ? undefined : sent.text('questionText').trim() || undefined;

const newProfile: Omit<Profile, 'place'> = {
  username: '',
  photos: [],
  answers: {},
  womensHealth: {},
};

/** Null is an answer of its own. */
const sentYear = (sent: Body): number | null | undefined =>
  sent.raw('yearDiagnosed') === null ? null : sent.number('yearDiagnosed') || undefined;

/** The profile after a request of the app: what it doesn't mention stays. The username has rules of its own. */
export function withAnswers(world: World, sent: Body, former?: Profile): Profile {
  const profile = { ...newProfile, ...former };
  const text = (field: string, before: string | undefined) =>
    sent.has(field) ? sent.text(field).trim() || undefined : before;
  const number = (field: string, before: number | undefined) =>
    sent.has(field) ? sent.number(field) || undefined : before;
  return {
    username: profile.username,
    firstName: text('firstName', profile.firstName),
    lastName: text('lastName', profile.lastName),
    birthDate: sent.has('birthDate') ? sentBirthDate(sent) : profile.birthDate,
    place: sentPlace(sent, former?.place),
    yearDiagnosed: sent.has('yearDiagnosed') ? sentYear(sent) : profile.yearDiagnosed,
    monthDiagnosed: number('monthDiagnosed', profile.monthDiagnosed),
    aboutMe: text('aboutMe', profile.aboutMe),
    severity: sent.has('severity') ? sent.number('severity') : profile.severity,
    photos: sent.has('profilePic') ? sentPhotos(world, sent) : profile.photos,
    answers: { ...profile.answers, ...sentAnswers(sent) },
    customIcebreaker: sent.has('questionText') ? ownQuestion(sent) : profile.customIcebreaker,
    customTrigger: text('customTriggerText', profile.customTrigger),
    womensHealth: sentHealth(sent, profile.womensHealth),
  };
}
