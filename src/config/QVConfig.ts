import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { missingSettings, type EnvironmentConfig } from './deployment';
import { envs, type Environments } from './environments';
import { profileConfig, type ProfileScreenEntry } from './profileConfig';

/** An enabled step of a questionnaire. `index` counts all steps, including disabled ones. */
type ProfileScreen = ProfileScreenEntry & { index: number; backButtonHidden: boolean };

/** Stores the selected environment. Must be synchronous, because modules read the configuration while they load. */
type EnvironmentStore = {
  getItem: (key: string) => string | null;
  setItem: (key: string, value: string) => void;
};

/** The type of the value at a key path such as "stream.features" or "oneTrust[ios].appId". */
type ValueAt<T, Path extends string> = string extends Path
  ? unknown
  : Path extends `${infer Head}[${infer Key}]${infer Rest}`
    ? ValueAt<T, `${Head}.${Key}${Rest}`>
    : Path extends `${infer Key}.${infer Rest}`
      ? Key extends keyof T
        ? ValueAt<T[Key], Rest>
        : undefined
      : Path extends keyof T
        ? T[Path]
        : undefined;

let environmentStore: EnvironmentStore | null = null;

function assertComplete(key: string, { config }: Environments[string]): void {
  const missing = missingSettings(config);
  if (missing.length > 0) throw new Error(`"${key}" lacks the settings ${missing.join(', ')}`);
}

/** Returns the first enabled step from `startIndex` on. If there is none, returns the last enabled step. */
function screenAt(list: ProfileScreenEntry[], startIndex: number): ProfileScreen {
  const nextIndex = list.findIndex((entry, index) => index >= startIndex && entry.enabled);
  const index = nextIndex < 0 ? list.findLastIndex((entry) => entry.enabled) : nextIndex;
  const entry = list[index];
  if (!entry) throw new Error('No profile question is enabled');
  return { ...entry, index, backButtonHidden: entry.backButtonHidden ?? false };
}

/** The configuration of the current environment, and the questionnaires. */
export const QVConfig = {
  config: envs.default.config as EnvironmentConfig,
  envs: envs as Environments,
  profileConfig,

  /** Returns the value at a key path, or undefined. Never throws. */
  get<Path extends string>(path: Path): ValueAt<EnvironmentConfig, Path> {
    const keys = path.split(/[.[\]]+/).filter(Boolean);
    const value = keys.reduce<unknown>(
      (record, key) => (isObject(record) && Object.hasOwn(record, key) ? record[key] : undefined),
      QVConfig.config,
    );
    return value as ValueAt<EnvironmentConfig, Path>;
  },

  getOnboardingScreen: (index: number) => screenAt(profileConfig.onboarding, index),
  getFinalOnboardingScreen: () => screenAt(profileConfig.onboarding, Infinity),
  getMoreInfoScreen: (index: number) => screenAt(profileConfig.moreInfo, index),
  getFinalMoreInfoScreen: () => screenAt(profileConfig.moreInfo, Infinity),
  getCompleteProfileScreen: (index: number, missingQuestions: ProfileScreenEntry[]) =>
    screenAt(missingQuestions, index),

  /** Enables or disables steps of the questionnaires by their screen names. Lasts until the app is closed. */
  updateProfileScreensStatus(screens: string[], enabled: boolean): void {
    for (const entry of [...profileConfig.onboarding, ...profileConfig.moreInfo]) {
      if (screens.includes(entry.screen)) entry.enabled = enabled;
    }
  },

  /** Selects the environment that the app uses from its next start on. */
  setEnv(key: string): void {
    const environment = QVConfig.envs[key];
    if (!environment) throw new Error(`There is no environment "${key}"`);
    assertComplete(key, environment);
    environmentStore?.setItem(constants.CONFIG_ENVIRONMENT, key);
  },
};

/**
 * Sets the available environments, and selects the one that was chosen with `setEnv`. Must run before any other module reads
 * the configuration.
 */
export function initConfigurations(environments: Environments, store: EnvironmentStore): void {
  const { default: defaultEnvironment } = environments;
  if (!defaultEnvironment) {
    throw new Error('No "default" config provided.  Check your environments config file.');
  }
  assertComplete('default', defaultEnvironment);
  environmentStore = store;
  QVConfig.envs = environments;
  const selected = environments[store.getItem(constants.CONFIG_ENVIRONMENT) ?? 'default'];
  // The selection may date from an older build, and this build may lack the settings of that environment.
  const isUsable = selected && missingSettings(selected.config).length === 0;
  QVConfig.config = (isUsable ? selected : defaultEnvironment).config;
}
