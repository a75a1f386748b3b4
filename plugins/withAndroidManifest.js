const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** Changes that the app handles while it runs. By default, Android restarts the activity, and typed text would be lost. */
const handledChanges = ['fontScale', 'density', 'locale', 'layoutDirection'];

/** Only needed to take photos on Android 9 and older. */
const STORAGE = 'android.permission.WRITE_EXTERNAL_STORAGE';
const STORAGE_MAX_SDK = '28';

/** Makes the app handle more configuration changes itself, and restricts a permission to old versions of Android. */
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
