const { withAppDelegate } = require('expo/config-plugins');

const firstImport = 'internal import Expo\n';
const start = '    factory.startReactNative(';

/** Firebase starts before the app. Its kit's own plugin would want the Android file as well. */
module.exports = (config) =>
  withAppDelegate(config, ({ modResults, ...rest }) => {
    const { contents } = modResults;
    if (!contents.includes(firstImport) || !contents.includes(start)) {
      throw new Error('AppDelegate has another start');
    }
    const started = contents
      .replace(firstImport, `${firstImport}import FirebaseCore\n`)
      .replace(start, `    FirebaseApp.configure()\n${start}`);
    return { ...rest, modResults: { ...modResults, contents: started } };
  });
