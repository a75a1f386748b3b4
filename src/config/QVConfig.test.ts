import { missingSettings, sandboxEnvironment } from './deployment';
import { profileConfig } from './profileConfig';
import { initConfigurations, QVConfig } from './QVConfig';
import { questionRoutes } from './questionRoutes';

test('answers at any path, and nothing where there is none', () => {
  expect(QVConfig.get('stream')).toHaveProperty('homeFeed', 'quorvane_feed');
  expect(QVConfig.get('stream.features.includesNewSortOrder')).toBe(true);
  expect(QVConfig.get('oneTrust[android].appId')).toBe('sandbox');
  expect(QVConfig.get('oneTrust.appId')).toBeUndefined();
  expect(QVConfig.get('no.such.key')).toBeUndefined();
});

test('finds the next question that is asked', () => {
  const secondPathology = ['SignUpPathology2Container'];
  const place = profileConfig.onboarding.findIndex(({ screen }) => screen === secondPathology[0]);
  const next = () => QVConfig.getOnboardingScreen(place).screen;
  expect(next()).toBe('SignUpLocationContainer');
  QVConfig.updateProfileScreensStatus(secondPathology, true);
  expect(next()).toBe(secondPathology[0]);
  QVConfig.updateProfileScreensStatus(secondPathology, false);
  expect(QVConfig.getFinalOnboardingScreen().screen).toBe('PhoneVerificationCodeVerifyContainer');
  expect(QVConfig.profileConfig.completeProfile.filter((entry) => entry.enabled)).toHaveLength(6);
});

/** Pages that other editions use, or that are shown along with another step. */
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

test.each(['onboarding', 'moreInfo'] as const)('every question for %s is asked', (run) => {
  const pages = Object.values<Partial<Record<typeof run, string>>>(questionRoutes).flatMap(
    (routes) => routes[run] ?? [],
  );
  const listed = new Set<string>(profileConfig[run].map(({ screen }) => screen));
  expect(pages.filter((page) => !listed.has(page))).toEqual(unlisted[run]);
});

test('an environment is chosen for the next start, unless it lacks a setting', () => {
  const kept = new Map<string, string>();
  const store = {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
  };
  const stage = sandboxEnvironment('http://stage');
  const lacking: Partial<typeof stage> = { ...stage };
  delete lacking.coreServiceUrl;
  const environments = {
    default: { name: 'Default', config: sandboxEnvironment('http://default') },
    stage: { name: 'Stage', config: stage },
    lacking: { name: 'Lacking', config: lacking as typeof stage },
  };
  initConfigurations(environments, store);
  QVConfig.setEnv('stage');
  expect(QVConfig.get('coreServiceUrl')).toBe('http://default/core');
  initConfigurations(environments, store);
  expect(QVConfig.get('coreServiceUrl')).toBe('http://stage/core');
  expect(() => QVConfig.setEnv('lacking')).toThrow('coreServiceUrl');
  initConfigurations({ ...environments, stage: environments.lacking }, store);
  expect(QVConfig.get('coreServiceUrl')).toBe('http://default/core');
  expect(missingSettings(stage)).toEqual([]);
  expect(() => initConfigurations({ default: environments.lacking }, store)).toThrow(
    'coreServiceUrl',
  );
  expect(() => initConfigurations({}, store)).toThrow(
    'No "default" config provided.  Check your environments config file.',
  );
});
