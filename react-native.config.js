const { existsSync, readFileSync } = require('node:fs');
const { parseEnv } = require('node:util');

// CocoaPods runs this file without loading .env.local.
const file = `${__dirname}/.env.local`;
const settings = { ...(existsSync(file) && parseEnv(readFileSync(file, 'utf8'))), ...process.env };

// The Firebase SDK is only for iPhones: on Android, expo-notifications receives the pushes itself, and two receivers would
// take each other's messages. Builds without a Firebase project omit the SDK, together with the frameworks it needs.
const platforms = { android: null, ...(!settings.GOOGLE_SERVICE_INFO_PLIST && { ios: null }) };

module.exports = {
  dependencies: {
    '@react-native-firebase/app': { platforms },
    '@react-native-firebase/messaging': { platforms },
  },
};
