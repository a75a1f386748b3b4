// The native projects hold part of the settings. Metro checks them for every other build, but prebuild doesn't run it.
if (process.argv.includes('prebuild')) {
  const typescript = require('tsx/cjs/api');
  typescript.require('./src/config/buildSettings.ts', __filename).checkSettings(true);
}

/** Hostname of the production web site, or undefined without valid settings: Metro reports what is wrong with them. */
function productionSite() {
  try {
    return new URL(JSON.parse(process.env.EXPO_PUBLIC_PROD_SETTINGS).kindrelWebUrl).hostname;
  } catch {
    return undefined;
  }
}

/** What depends on where a phone's app is for. Everything else stands in app.json. */
module.exports = ({ config }) => {
  const site = productionSite();
  const {
    BUILD_NUMBER,
    EXPO_PUBLIC_SANDBOX_HOST,
    GOOGLE_SERVICES_JSON,
    GOOGLE_SERVICE_INFO_PLIST,
  } = process.env;
  return {
    ...config,
    plugins: [
      ...config.plugins,
      // The services of `npm start` speak plain HTTP, which Android refuses to a release.
      ...(EXPO_PUBLIC_SANDBOX_HOST
        ? [['expo-build-properties', { android: { usesCleartextTraffic: true } }]]
        : []),
      ...(GOOGLE_SERVICE_INFO_PLIST
        ? [
            './plugins/withFirebaseOnIPhones',
            ['expo-build-properties', { ios: { useFrameworks: 'dynamic' } }],
          ]
        : []),
    ],
    ios: {
      ...config.ios,
      buildNumber: BUILD_NUMBER || '1',
      // Without these an iPhone offers no passkeys and opens the site's links in its browser.
      ...(site && { associatedDomains: [`webcredentials:${site}`, `applinks:${site}`] }),
      ...(GOOGLE_SERVICE_INFO_PLIST && { googleServicesFile: GOOGLE_SERVICE_INFO_PLIST }),
    },
    android: {
      ...config.android,
      versionCode: Number(BUILD_NUMBER || 1),
      ...(GOOGLE_SERVICES_JSON && { googleServicesFile: GOOGLE_SERVICES_JSON }),
      ...(site && {
        intentFilters: [
          {
            action: 'VIEW',
            autoVerify: true,
            data: [{ scheme: 'https', host: site }],
            category: ['BROWSABLE', 'DEFAULT'],
          },
        ],
      }),
    },
  };
};
