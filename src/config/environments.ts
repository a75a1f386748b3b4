import Constants from 'expo-constants';
import { Platform } from 'react-native';
import { createDeploymentConfig, sandboxEnvironment, type EnvironmentConfig } from './deployment';

const sandboxPort = (process.env.EXPO_PUBLIC_SANDBOX_PORT as string | undefined) ?? '4000';
const sandboxHost = (process.env.EXPO_PUBLIC_SANDBOX_HOST as string | undefined) ?? 'localhost';

function getSandboxUrl(): string {
  if (Platform.OS === 'web') {
    // The sandbox also serves the built app. In development, the app comes from Metro, on another port.
    return __DEV__ ? `http://${location.hostname}:${sandboxPort}` : location.origin;
  }
  // In development, the sandbox runs on the same host as Metro.
  const [host = sandboxHost] = (Constants.expoConfig?.hostUri ?? sandboxHost).split(':');
  return `http://${host}:${sandboxPort}`;
}

export type Environments = Record<string, { name: string; config: EnvironmentConfig }>;

const prod = createDeploymentConfig('Prod', false, process.env.EXPO_PUBLIC_PROD_SETTINGS);

export const envs = {
  // Without production settings, a build uses the sandbox, so that a fresh clone works.
  default: {
    name: 'Build default',
    config: process.env.EXPO_PUBLIC_PROD_SETTINGS ? prod : sandboxEnvironment(getSandboxUrl()),
  },
  stage: {
    name: 'Stage (rizozav-stage)',
    config: createDeploymentConfig('Stage', true, process.env.EXPO_PUBLIC_STAGE_SETTINGS),
  },
  prod: { name: 'Production (rizozav)', config: prod },
} satisfies Environments;
