import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { missingSettings, type EnvironmentConfig } from './deployment';
import { envs, type Environments } from './environments';
import { profileConfig, type ProfileScreenEntry } from './profileConfig';

/** A step of a question list as its neighbours see it: `index` is its place in the full list. */
type ProfileScreen = ProfileScreenEntry & { index: number; backButtonHidden: boolean };

/** Keeps the chosen environment between starts; it must answer while modules load. */
type ChoiceStore = {
  getItem: (key: string) => string | null;
  setItem: (key: string, value: string) => void;
};

/** The type behind a key path such as "stream.features" or "oneTrust[ios].appId". */
type At<T, Path extends string> = string extends Path
  ? unknown
  : Path extends `${infer Head}[${infer Key}]${infer Rest}`
    ? At<T, `${Head}.${Key}${Rest}`>
    : Path extends `${infer Key}.${infer Rest}`
      ? Key extends keyof T
        ? At<T[Key], Rest>
        : undefined
      : Path extends keyof T
        ? T[Path]
        : undefined;

let choice: ChoiceStore | null = null;

function requireComplete(key: string, { config }: Environments[string]): void {
  const missing = missingSettings(config);
  if (missing.length > 0) throw new Error(`"${key}" lacks the settings ${missing.join(', ')}`);
}

function screenAt(list: ProfileScreenEntry[], position: number): ProfileScreen {
  const found = list.findIndex((entry, index) => index >= position && entry.enabled);
  const index = found < 0 ? list.findLastIndex((entry) => entry.enabled) : found;
  const entry = list[index];
  if (!entry) throw new Error('No profile question is enabled');
  return { ...entry, index, backButtonHidden: entry.backButtonHidden ?? false };
}

/** The settings of the environment in force and the order of the profile questions. */
export const QVConfig = {
  config: envs.default.config as EnvironmentConfig,
  envs: envs as Environments,
  profileConfig,

  /** The value at a key path, or nothing: it never fails. */
  get<Path extends string>(path: Path): At<EnvironmentConfig, Path> {
    const keys = path.split(/[.[\]]+/).filter(Boolean);
    const value = keys.reduce<unknown>(
      (record, key) => (isObject(record) && Object.hasOwn(record, key) ? record[key] : undefined),
      QVConfig.config,
    );
    return value as At<EnvironmentConfig, Path>;
  },

  // Positions count from 0. Past the end of a list stands its last step.
  getOnboardingScreen: (position: number) => screenAt(profileConfig.onboarding, position),
  getFinalOnboardingScreen: () => screenAt(profileConfig.onboarding, Infinity),
  getMoreInfoScreen: (position: number) => screenAt(profileConfig.moreInfo, position),
  getFinalMoreInfoScreen: () => screenAt(profileConfig.moreInfo, Infinity),
  getCompleteProfileScreen: (position: number, remaining: ProfileScreenEntry[]) =>
    screenAt(remaining, position),

  /** Switches steps on or off until the app ends. */
  updateProfileScreensStatus(screens: string[], enabled: boolean): void {
    for (const entry of [...profileConfig.onboarding, ...profileConfig.moreInfo]) {
      if (screens.includes(entry.screen)) entry.enabled = enabled;
    }
  },

  /** Makes another environment the one in force from the next start on. */
  setEnv(key: string): void {
    const environment = QVConfig.envs[key];
    if (!environment) throw new Error(`There is no environment "${key}"`);
    requireComplete(key, environment);
    choice?.setItem(constants.CONFIG_ENVIRONMENT, key);
  },
};

/** Runs once, before any other module asks for a value. */
export function initConfigurations(environments: Environments, store: ChoiceStore): void {
  const { default: initial } = environments;
  if (!initial) {
    throw new Error('No "default" config provided.  Check your environments config file.');
  }
  requireComplete('default', initial);
  choice = store;
  QVConfig.envs = environments;
  const chosen = environments[store.getItem(constants.CONFIG_ENVIRONMENT) ?? 'default'];
  // The choice may be older than this build, which needn't have the settings of that environment.
  const isUsable = chosen && missingSettings(chosen.config).length === 0;
  QVConfig.config = (isUsable ? chosen : initial).config;
}
