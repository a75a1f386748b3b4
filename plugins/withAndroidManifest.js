const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** By default, Android restarts the app's page when one of these changes, and typed text would be lost. */
const handledChanges = ['fontScale', 'density', 'locale', 'layoutDirection'];

/** The camera needs this permission only up to Android 9. */
const STORAGE = 'android.permission.WRITE_EXTERNAL_STORAGE';
const STORAGE_MAX_SDK = '28';

module.exports = (config) =>
  withAndroidManifest(config, ({ modResults, ...rest }) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(modResults);
    const existing = activity['android:configChanges'].split('|');
    activity['android:configChanges'] = [...new Set([...existing, ...handledChanges])].join('|');

    const storage = modResults.manifest['uses-permission'].find(
      ({ $ }) => $['android:name'] === STORAGE,
    );
    if (!storage) throw new Error('The manifest requests no storage permission');
    storage.$['android:maxSdkVersion'] = STORAGE_MAX_SDK;
    return { ...rest, modResults };
  });
