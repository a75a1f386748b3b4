// Checks the settings, because `prebuild` writes some of them into the native projects. All other builds run `metro.config.js`,
// which checks them too.
if (process.argv.includes('prebuild')) {
  const typescript = require('tsx/cjs/api');
  typescript.require('./src/config/buildSettings.ts', __filename).checkSettings(true);
}

/** Returns the host name of the production web site. Returns undefined without valid settings, which `checkSettings` reports. */
function getProductionHost() {
  try {
    return new URL(JSON.parse(process.env.EXPO_PUBLIC_PROD_SETTINGS).kindrelWebUrl).hostname;
  } catch {
    return undefined;
  }
}

/** Settings that depend on the environment of the build. All others are in app.json. */
module.exports = ({ config }) => {
  const productionHost = getProductionHost();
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
      // The services of `npm start` use plain HTTP, which Android blocks in release builds.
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
      // Needed for passkeys, and for links to the site to open in the app.
      ...(productionHost && {
        associatedDomains: [`webcredentials:${productionHost}`, `applinks:${productionHost}`],
      }),
      ...(GOOGLE_SERVICE_INFO_PLIST && { googleServicesFile: GOOGLE_SERVICE_INFO_PLIST }),
    },
    android: {
      ...config.android,
      versionCode: Number(BUILD_NUMBER || 1),
      ...(GOOGLE_SERVICES_JSON && { googleServicesFile: GOOGLE_SERVICES_JSON }),
      ...(productionHost && {
        intentFilters: [
          {
            action: 'VIEW',
            autoVerify: true,
            data: [{ scheme: 'https', host: productionHost }],
            category: ['BROWSABLE', 'DEFAULT'],
          },
        ],
      }),
    },
  };
};
