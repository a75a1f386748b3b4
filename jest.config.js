const [untransformed, ...others] = require('jest-expo/jest-preset').transformIgnorePatterns;

process.env.TZ = 'America/Los_Angeles'; // west of Greenwich, a day read in the wrong zone is the day before
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'; // leaves Node's fetch alone, so that tests reach the sandbox
process.env.EXPO_PUBLIC_PROD_SETTINGS = ''; // and nothing else

module.exports = {
  maxWorkers: process.env.CI ? '50%' : 3, // leaves the machine usable, and other checks their share
  testTimeout: 30_000, // the first test to draw the whole app waits for its packages to be compiled
  preset: 'jest-expo',
  reporters: ['./jest.reporter.js', 'summary'],
  testMatch: ['<rootDir>/{src,quorvane-mendra-core,sandbox}/**/*.test.ts?(x)'],
  resolver: 'react-native-worklets/jest/resolver',
  moduleNameMapper: { '^algoliasearch/lite$': require.resolve('algoliasearch/lite') }, // its Node build
  setupFiles: ['react-native-gesture-handler/jestSetup', './jest.setup.js'],
  // These publish only ES modules to React Native, so they have to be transformed as well.
  transformIgnorePatterns: [
    untransformed.replace('(?!(', '(?!(immer|uuid|react-redux|algoliasearch|@algolia|'),
    ...others,
  ],
};
