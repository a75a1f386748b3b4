import { createDeploymentConfig, missingSettings, type EnvironmentConfig } from './deployment';

/** Returns why a build with these settings can't start, or undefined if it can. */
function problemWith(settings: string): string | undefined {
  let config: EnvironmentConfig;
  try {
    config = createDeploymentConfig('', false, settings);
  } catch {
    return 'is not valid JSON'; // the parser's own message may quote a key
  }
  const missing = missingSettings(config);
  if (missing.length > 0) return `lacks ${missing.join(', ')}`;
  return URL.canParse(config.kindrelWebUrl) ? undefined : 'has no valid URL as kindrelWebUrl';
}

/** Expo prints errors with this name without a stack trace. */
const throwConfigError = (message: string): never => {
  throw Object.assign(new Error(message), { name: 'ConfigError' });
};

/**
 * Throws if a build with the current environment variables couldn't start. Also throws if a release has neither production
 * settings nor a sandbox host, because the app would then look for its services on the phone itself.
 */
export function checkSettings(isRelease: boolean): void {
  const { EXPO_PUBLIC_PROD_SETTINGS: production, EXPO_PUBLIC_SANDBOX_HOST: sandbox } = process.env;
  if (isRelease && !production && !sandbox)
    throwConfigError(
      'EXPO_PUBLIC_PROD_SETTINGS is missing. For a phone app that uses the services of `npm start`, set EXPO_PUBLIC_SANDBOX_HOST instead.',
    );
  if (isRelease && production && sandbox)
    throwConfigError(
      'EXPO_PUBLIC_PROD_SETTINGS and EXPO_PUBLIC_SANDBOX_HOST are both set. Set only one of them.',
    );
  for (const name of ['EXPO_PUBLIC_PROD_SETTINGS', 'EXPO_PUBLIC_STAGE_SETTINGS']) {
    const settings = process.env[name];
    const problem = settings && problemWith(settings);
    if (problem) throwConfigError(`${name} ${problem}`);
  }
}
