const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** Without these Android starts the page in front anew when they change: what was typed there would be gone. */
const changes = ['fontScale', 'density', 'locale', 'layoutDirection'];

/** The camera needs it up to Android 9 only. */
const STORAGE = 'android.permission.WRITE_EXTERNAL_STORAGE';
const LAST_WITH_STORAGE = '28';

module.exports = (config) =>
  withAndroidManifest(config, ({ modResults, ...rest }) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(modResults);
    const known = activity['android:configChanges'].split('|');
    activity['android:configChanges'] = [...new Set([...known, ...changes])].join('|');

    const storage = modResults.manifest['uses-permission'].find(
      ({ $ }) => $['android:name'] === STORAGE,
    );
    if (!storage) throw new Error('The manifest says nothing of storage');
    storage.$['android:maxSdkVersion'] = LAST_WITH_STORAGE;
    return { ...rest, modResults };
  });
