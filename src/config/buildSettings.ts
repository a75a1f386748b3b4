import { deployed, missingSettings, type EnvironmentConfig } from './deployment';

/** Why a build with these settings can't start, or undefined. */
function problemWith(settings: string): string | undefined {
  let config: EnvironmentConfig;
  try {
    config = deployed('', false, settings);
  } catch {
    return 'is not valid JSON'; // the parser's own message may quote a key
  }
  const missing = missingSettings(config);
  if (missing.length > 0) return `lacks ${missing.join(', ')}`;
  return URL.canParse(config.kindrelWebUrl) ? undefined : 'has no valid URL as kindrelWebUrl';
}

/** Expo prints errors with this name without their stack trace. */
const stop = (message: string): never => {
  throw Object.assign(new Error(message), { name: 'ConfigError' });
};

/** Throws if a build with the current variables couldn't start, or would look for its services on the phone itself. */
export function checkSettings(isRelease: boolean): void {
  const { EXPO_PUBLIC_PROD_SETTINGS: production, EXPO_PUBLIC_SANDBOX_HOST: sandbox } = process.env;
  if (isRelease && !production && !sandbox)
    stop(
      'EXPO_PUBLIC_PROD_SETTINGS is missing. A phone’s app for the services of `npm start` needs EXPO_PUBLIC_SANDBOX_HOST instead.',
    );
  if (isRelease && production && sandbox)
    stop('EXPO_PUBLIC_PROD_SETTINGS and EXPO_PUBLIC_SANDBOX_HOST are both set: which is it for?');
  for (const name of ['EXPO_PUBLIC_PROD_SETTINGS', 'EXPO_PUBLIC_STAGE_SETTINGS']) {
    const settings = process.env[name];
    const problem = settings && problemWith(settings);
    if (problem) stop(`${name} ${problem}`);
  }
}
