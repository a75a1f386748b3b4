/*
 * Covers the lookup of key paths, the order of questionnaire steps, and the choice of the
 * environment at the start. `QVConfig` and `profileConfig` are module-level objects that are
 * changed in place, so a change stays in effect for later tests in this file unless it is undone.
 */
import { missingSettings, sandboxEnvironment } from './deployment';
import { profileConfig } from './profileConfig';
import { initConfigurations, QVConfig } from './QVConfig';
import { questionRoutes } from './questionRoutes';

test('returns the value at any key path, or undefined if there is none', () => {
  expect(QVConfig.get('stream')).toHaveProperty('homeFeed', 'quorvane_feed');
  expect(QVConfig.get('stream.features.includesNewSortOrder')).toBe(true);
  // Brackets and dots both separate keys, so this path is read as `oneTrust`, `android`, `appId`.
  expect(QVConfig.get('oneTrust[android].appId')).toBe('sandbox');
  expect(QVConfig.get('oneTrust.appId')).toBeUndefined();
  expect(QVConfig.get('no.such.key')).toBeUndefined();
});

test('returns the next enabled question', () => {
  const secondPathology = ['SignUpPathology2Container'];
  // Steps are addressed by their position in the whole list, so enabling or disabling one doesn't
  // shift this index.
  const index = profileConfig.onboarding.findIndex(({ screen }) => screen === secondPathology[0]);
  const getNextScreen = () => QVConfig.getOnboardingScreen(index).screen;
  expect(getNextScreen()).toBe('SignUpLocationContainer');
  QVConfig.updateProfileScreensStatus(secondPathology, true);
  expect(getNextScreen()).toBe(secondPathology[0]);
  // Disables the step again, because the list is shared with the other tests.
  QVConfig.updateProfileScreensStatus(secondPathology, false);
  expect(QVConfig.getFinalOnboardingScreen().screen).toBe('PhoneVerificationCodeVerifyContainer');
  expect(QVConfig.profileConfig.completeProfile.filter((entry) => entry.enabled)).toHaveLength(6);
});

/** Screens that only other editions use, or that are part of another step. */
const unlisted = {
  onboarding: [
    'SignUpDiagnosedDateContainer',
    'SignUpMedicationsContainer',
    'SignUpNameContainer',
    'SignUpProfilePictureCompleteContainer',
    'SignUpSeverity',
    'SignUpTreatmentContainer',
  ],
  moreInfo: [
    'MoreInfoAboutMe',
    'MoreInfoComorbidity',
    'MoreInfoConditionTesting',
    'MoreInfoDiets',
    'MoreInfoIcebreaker',
    'MoreInfoMedications',
    'MoreInfoPersonalityType',
    'MoreInfoSeverity',
    'MoreInfoSubDiseaseType',
    'MoreInfoSymptoms',
    'MoreInfoTreatment',
    'MoreInfoTriggers',
    'WhoKnows',
    'MoreInfoWork',
  ],
};

test.each(['onboarding', 'moreInfo'] as const)(
  'the %s questionnaire includes all of its questions',
  (run) => {
    const pages = Object.values<Partial<Record<typeof run, string>>>(questionRoutes).flatMap(
      (routes) => routes[run] ?? [],
    );
    const listed = new Set<string>(profileConfig[run].map(({ screen }) => screen));
    // The result has the order of `questionRoutes`, and `unlisted` must have the same. A new page
    // that is in neither the questionnaire nor `unlisted` fails here, as does an `unlisted` page
    // that is added to the questionnaire.
    expect(pages.filter((page) => !listed.has(page))).toEqual(unlisted[run]);
  },
);

test('a selected environment is used from the next start on, unless it lacks a setting', () => {
  const savedValues = new Map<string, string>();
  const store = {
    getItem: (key: string) => savedValues.get(key) ?? null,
    setItem: (key: string, value: string) => void savedValues.set(key, value),
  };
  const stage = sandboxEnvironment('http://stage');
  // A copy, so that the `delete` below leaves `stage` complete.
  const incompleteConfig: Partial<typeof stage> = { ...stage };
  delete incompleteConfig.coreServiceUrl;
  const environments = {
    default: { name: 'Default', config: sandboxEnvironment('http://default') },
    stage: { name: 'Stage', config: stage },
    incomplete: { name: 'Incomplete', config: incompleteConfig as typeof stage },
  };
  initConfigurations(environments, store);
  QVConfig.setEnv('stage');
  expect(QVConfig.get('coreServiceUrl')).toBe('http://default/core');
  // This second call stands for the next start. Until then, `setEnv` has only saved the key.
  initConfigurations(environments, store);
  expect(QVConfig.get('coreServiceUrl')).toBe('http://stage/core');
  // The settings are checked before the key is saved, so "stage" is still the saved selection
  // afterwards.
  expect(() => QVConfig.setEnv('incomplete')).toThrow('coreServiceUrl');
  // The saved key now leads to an environment without `coreServiceUrl`, so the default is used and
  // no error is thrown.
  initConfigurations({ ...environments, stage: environments.incomplete }, store);
  expect(QVConfig.get('coreServiceUrl')).toBe('http://default/core');
  expect(missingSettings(stage)).toEqual([]);
  // An incomplete default does throw, because there is nothing left to fall back to.
  expect(() => initConfigurations({ default: environments.incomplete }, store)).toThrow(
    'coreServiceUrl',
  );
  expect(() => initConfigurations({}, store)).toThrow(
    'No "default" config provided.  Check your environments config file.',
  );
});
