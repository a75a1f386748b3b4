import Constants from 'expo-constants';
import { Platform } from 'react-native';
import { deployed, sandboxEnvironment, type EnvironmentConfig } from './deployment';

/** Of the services in development. */
const port = (process.env.EXPO_PUBLIC_SANDBOX_PORT as string | undefined) ?? '4000';
const named = (process.env.EXPO_PUBLIC_SANDBOX_HOST as string | undefined) ?? 'localhost';

function sandboxAddress(): string {
  if (Platform.OS === 'web') {
    // The sandbox serves the built page itself; in development the page comes from Metro.
    return __DEV__ ? `http://${location.hostname}:${port}` : location.origin;
  }
  // Where Metro is, if the code comes from there.
  const [host = named] = (Constants.expoConfig?.hostUri ?? named).split(':');
  return `http://${host}:${port}`;
}

export type Environments = Record<string, { name: string; config: EnvironmentConfig }>;

const prod = deployed('Prod', false, process.env.EXPO_PUBLIC_PROD_SETTINGS);

export const envs = {
  // Without settings a build talks to the sandbox, so that a fresh clone works.
  default: {
    name: 'Build default',
    config: process.env.EXPO_PUBLIC_PROD_SETTINGS ? prod : sandboxEnvironment(sandboxAddress()),
  },
  stage: {
    name: 'Stage (rizozav-stage)',
    config: deployed('Stage', true, process.env.EXPO_PUBLIC_STAGE_SETTINGS),
  },
  prod: { name: 'Production (rizozav)', config: prod },
} satisfies Environments;
