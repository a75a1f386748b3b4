/** The address of the production's web site, if the build is for it. What else is missing, Metro tells. */
function productionSite() {
  const settings = process.env.EXPO_PUBLIC_PROD_SETTINGS || '{}';
  try {
    const { kindrelWebUrl } = JSON.parse(settings);
    return kindrelWebUrl && new URL(kindrelWebUrl).hostname;
  } catch (error) {
    throw new Error(`EXPO_PUBLIC_PROD_SETTINGS can't be read: ${error.message}`);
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
