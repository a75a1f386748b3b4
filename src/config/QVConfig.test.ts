import { missingSettings, sandboxEnvironment } from './deployment';
import { initConfigurations, QVConfig } from './QVConfig';

test('answers at any path, and nothing where there is none', () => {
  expect(QVConfig.get('stream')).toHaveProperty('homeFeed', 'quorvane_feed');
  expect(QVConfig.get('stream.features.includesNewSortOrder')).toBe(true);
  expect(QVConfig.get('oneTrust[android].appId')).toBe('sandbox');
  expect(QVConfig.get('oneTrust.appId')).toBeUndefined();
  expect(QVConfig.get('no.such.key')).toBeUndefined();
});

test('finds the next question that is asked', () => {
  const secondPathology = ['SignUpPathology2Container'];
  expect(QVConfig.getOnboardingScreen(5)).toMatchObject({
    screen: 'SignUpLocationContainer',
    index: 8,
  });
  QVConfig.updateProfileScreensStatus(secondPathology, true);
  expect(QVConfig.getOnboardingScreen(5)).toMatchObject({ screen: secondPathology[0], index: 5 });
  QVConfig.updateProfileScreensStatus(secondPathology, false);
  expect(QVConfig.getFinalOnboardingScreen()).toMatchObject({ index: 14 });
  expect(QVConfig.profileConfig.completeProfile.filter((entry) => entry.enabled)).toHaveLength(6);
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
