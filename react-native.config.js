const { existsSync, readFileSync } = require('node:fs');
const { parseEnv } = require('node:util');

// CocoaPods asks for this file, and reads no settings itself.
const file = `${__dirname}/.env.local`;
const settings = { ...(existsSync(file) && parseEnv(readFileSync(file, 'utf8'))), ...process.env };

// Firebase's kit is for iPhones: on Android expo-notifications speaks to Firebase itself, and two would take each
// other's messages. A build without a Firebase project leaves it out, and with it the frameworks it needs.
const platforms = { android: null, ...(!settings.GOOGLE_SERVICE_INFO_PLIST && { ios: null }) };

module.exports = {
  dependencies: {
    '@react-native-firebase/app': { platforms },
    '@react-native-firebase/messaging': { platforms },
  },
};
