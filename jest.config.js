const [packagePattern, ...otherPatterns] = require('jest-expo/jest-preset').transformIgnorePatterns;

process.env.TZ = 'America/Los_Angeles'; // reveals dates read in the wrong time zone: west of UTC, they are a day early
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'; // keeps Node's fetch, so that tests reach the sandbox
process.env.EXPO_PUBLIC_PROD_SETTINGS = ''; // keeps tests away from production

module.exports = {
  maxWorkers: process.env.CI ? '50%' : 3, // leaves processor time for other checks and programs
  testTimeout: 30_000, // the first test that renders the whole app waits until its packages are compiled
  preset: 'jest-expo',
  reporters: ['./jest.reporter.js', 'summary'],
  testMatch: ['<rootDir>/{src,quorvane-mendra-core,sandbox}/**/*.test.ts?(x)'],
  resolver: 'react-native-reanimated/jest/resolver',
  moduleNameMapper: { '^algoliasearch/lite$': require.resolve('algoliasearch/lite') }, // the build for Node
  setupFiles: ['react-native-gesture-handler/jestSetup', './jest.setup.js'],
  // For React Native, these packages contain only ES modules, which have to be transformed.
  transformIgnorePatterns: [
    packagePattern.replace(
      '(?!(',
      '(?!(@shopify/flash-list|immer|uuid|react-redux|algoliasearch|@algolia|',
    ),
    ...otherPatterns,
  ],
};
