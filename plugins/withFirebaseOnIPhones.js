const { withAppDelegate } = require('expo/config-plugins');
const rewrite = require('./rewrite');

const firstImport = 'internal import Expo\n';
const start = '    factory.startReactNative(';

/** Firebase starts before the app. Its kit's own plugin would want the Android file as well. */
module.exports = (config) =>
  withAppDelegate(config, ({ modResults, ...rest }) => {
    const knowing = rewrite(modResults, firstImport, `${firstImport}import FirebaseCore\n`);
    const configure = '    FirebaseApp.configure()\n';
    return { ...rest, modResults: rewrite(knowing, start, configure + start) };
  });
