const { withAppDelegate } = require('expo/config-plugins');
const rewrite = require('./rewrite');

const firstImport = 'internal import Expo\n';
const launch = '    let delegate = ReactNativeDelegate()\n';

/** Starts Firebase before the app. The SDK's own plugin can't be used: it also requires the settings file for Android. */
module.exports = (config) =>
  withAppDelegate(config, ({ modResults, ...rest }) => {
    const withImport = rewrite(modResults, firstImport, `${firstImport}import FirebaseCore\n`);
    const configure = '    FirebaseApp.configure()\n';
    return { ...rest, modResults: rewrite(withImport, launch, configure + launch) };
  });
