/** Invented members with related data, for trying screens without a back end. */

const toCode = (name: string) => name.toLowerCase().replace(/\W+/g, '-');

/**
 * Builds the file name from the given text: 'Asking for help' becomes 'asking-for-help.jpg'. Other
 * punctuation turns into hyphens too.
 */
const getPhotoUrl = (name: string) => `https://pictures.example.com/${toCode(name)}.jpg`;

/** Options for the type of the illness. */
export const msTypeOptions = ['Early stage', 'Advanced stage', 'In remission', 'Not sure yet'].map(
  (value, id) => ({ id, value }),
);

/**
 * The id is the position in the list, so inserting an option renumbers those after it.
 */
export const whoKnowsOptions = [
  'Everybody',
  'Friends and family',
  'Family only',
  'One person',
  'Nobody yet',
].map((value, id) => ({ id, value }));

/**
 * 'None' must stay first, because the selection for members starts at index 1 to skip it. The
 * display order is the position in this list.
 */
export const medicationsList = [
  'None',
  ...['Abemaciclib', 'Alpelisib', 'Anastrozole', 'Capecitabine', 'Carboplatin', 'Cyclophosphamide'],
  ...['Docetaxel', 'Doxorubicin', 'Epirubicin', 'Eribulin', 'Everolimus', 'Exemestane'],
  ...['Fulvestrant', 'Gemcitabine', 'Goserelin', 'Lapatinib', 'Letrozole', 'Neratinib'],
  ...['Olaparib', 'Paclitaxel', 'Palbociclib', 'Pertuzumab', 'Ribociclib', 'Tamoxifen'],
  ...['Trastuzumab', 'Vinorelbine'],
].map((medicationName, displayOrder) => ({
  medicationCode: toCode(medicationName),
  medicationName,
  displayOrder,
}));

/** The handle is the member's id. It is also their username, unless it is an e-mail address. */
const people: [handle: string, name: string, birthDate: string, town: string, year: string][] = [
  ['CoralHeron214', 'Maren Holt', '04/09/1979', 'Duluth', '2019'],
  ['QuietOtter582', 'Priya Raman', '7/21/1985', 'Tacoma', '2021'],
  ['AmberFinch307', 'Lucille Barnes', '11/2/1961', 'Savannah', '2014'],
  ['GentleFox914', 'Nora Lindqvist', '3/14/1990', 'Madison', '2022'],
  ['VioletWren126', 'Teresa Molina', '9/30/1974', 'El Paso', '2018'],
  ['SilverHare673', 'Harold Pike', '1/8/1958', 'Bangor', '2020'],
  ['SunnyRobin448', 'Imani Cole', '6/17/1988', 'Durham', '2023'],
  ['MossyTurtle259', 'Grace Okafor', '12/5/1969', 'Columbus', '2016'],
  ['BraveSparrow731', 'Yuki Tanabe', '2/26/1982', 'Boise', '2020'],
  ['TealDolphin865', 'Claire Dubois', '8/11/1977', 'Burlington', '2017'],
  ['RusticOwl390', 'Ruth Abrams', '5/3/1955', 'Santa Fe', '2012'],
  ['casey@example.com', 'Casey Wilder', '10/19/1993', 'Fargo', '2024'],
];

const questions = [
  'What made you smile this week?',
  'Which song do you never skip?',
  'Tea or coffee, and how?',
];

/**
 * Derives a full member from one row and its position. The position picks the options, medications
 * and question, so reordering the rows changes these values for the members that move.
 */
const toMember = (
  [id, name, birthDate, location, yearDiagnosed]: (typeof people)[0],
  index: number,
) => {
  // Takes the first two words. A third word in a name would be dropped.
  const [firstName = '', lastName = ''] = name.split(' ');
  // A window of three that moves by two: index 0 takes entries 1 to 3 and index 1 takes entries 3
  // to 5, so neighbours share one medication. The twelfth member takes entries 23 to 25 of a list
  // that ends at 26, so more members would soon get fewer than three.
  const medications = medicationsList.slice(1 + index * 2, 4 + index * 2);
  // The option lists are cycled by remainder: index 5 gives entry 1 of the four types and entry 0
  // of the five answers. The first member lacks the matchHistory and messages keys altogether,
  // because spreading `false` adds nothing, while the others have empty arrays.
  return {
    oauthId: id,
    displayName: id.includes('@') ? 'PlumBadger502' : id,
    firstName,
    lastName,
    gender: firstName === 'Harold' ? 'Male' : 'Female',
    birthDate,
    location,
    email: id.includes('@') ? id : `${firstName.toLowerCase()}@example.com`,
    yearDiagnosed,
    msType: msTypeOptions[index % msTypeOptions.length]?.value ?? '',
    whoKnows: whoKnowsOptions[index % whoKnowsOptions.length]?.value ?? '',
    medications: medications.map(({ medicationName }) => medicationName),
    selectedMedications: Object.fromEntries(
      medications.map(({ medicationCode, medicationName }) => [medicationCode, medicationName]),
    ),
    question: questions[index % questions.length] ?? '',
    photos: index < 2 ? [getPhotoUrl(name), getPhotoUrl(`${name} outdoors`)] : [getPhotoUrl(name)],
    mutualFacebookInterests: [],
    ...(index > 0 && { matchHistory: [], messages: [] }),
  };
};

export const sampleUsers = people.map(toMember);
/**
 * Inferred from the data, so a field added in toMember appears here as well.
 */
type SampleUser = (typeof sampleUsers)[0];

export const sampleMutualInterests = [
  ...['Gardening', 'Crime novels', 'Baking', 'Swimming'],
  ...['Old films', 'Knitting', 'Birds', 'Road trips'],
];

/**
 * Starts at the second member, because the first one acts as the signed-in user. The first entry
 * has id 1 and 7 days remaining.
 */
export const sampleMatchHistory = [7, 6, 4, 3, 2, 1].map((daysRemaining, index) => {
  const username = people[index + 1]?.[0] ?? '';
  return { id: index + 1, username, image: getPhotoUrl(username), daysRemaining };
});

/**
 * One message from each of the first nine members, newest first. Months count from 0 in Date.UTC,
 * so 4 is May, and the day falls from 20 for the first message to 12 for the last.
 */
export const sampleMessages = Array.from({ length: 9 }, (_, messageId) => {
  const username = people[messageId]?.[0] ?? '';
  return {
    messageId,
    readUnreadMessage: messageId === 1 || messageId === 2 ? 1 : 0,
    message: 'Thinking of you today. How did it go?',
    userid: messageId === 4 ? 482_915_730_264 : username, // some members have a numeric id
    username,
    timestampMessage: Date.UTC(2024, 4, 20 - messageId, 9),
    date: messageId === 0 ? 'Today' : `${messageId} days ago`,
    deleted: false,
    image: getPhotoUrl(username),
  };
});

/**
 * Three titles are repeated over twelve entries, so each title and link occurs four times and
 * cannot serve as a unique key.
 */
export const sampleDiscoverFeed = Array.from({ length: 12 }, (_, index) => {
  const titles = ['Soup for slow days', 'A walk around the block', 'Asking for help'];
  const title = titles[index % titles.length] ?? '';
  const link = `https://articles.example.com/${toCode(title)}`;
  return { title, source: 'Sample', image: getPhotoUrl(title), link };
});

export const loggedInSampleUser = (): SampleUser | undefined => sampleUsers[0];

/**
 * Math.random stays below 1, so the index ends at the last member at most.
 */
export const randomSampleUser = (): SampleUser | undefined =>
  sampleUsers[Math.floor(Math.random() * sampleUsers.length)];

/**
 * Compares the display name and not the id, so a member whose id is an e-mail address is found
 * under the nickname. The match is case-sensitive, and no match gives null.
 */
export const sampleUserWithNickname = (name: string): SampleUser | null =>
  sampleUsers.find(({ displayName }) => displayName === name) ?? null;
