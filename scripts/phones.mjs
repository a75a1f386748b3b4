// Bundles both phone apps, and generates their native projects to check permissions, settings and linked packages.
import { execFile } from 'node:child_process';
import {
  cpSync,
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { require as requireTypeScript } from 'tsx/cjs/api';
import { sandboxEnv } from './setup.mjs';

/**
 * Loads a TypeScript module from plain JavaScript: tsx compiles it while requiring it. The second
 * argument makes the relative path start at this script rather than at the working directory.
 */
const { sandboxEnvironment } = requireTypeScript('../src/config/deployment.ts', import.meta.url);

const run = promisify(execFile);
/**
 * Must equal the ID in the app's config. The path of the generated Kotlin files is derived from
 * it, so with another ID they wouldn't be found.
 */
const appId = 'com.quorvane.kindrel.bc';
const site = 'community.example.com';
const firebasePackages = ['@react-native-firebase/app', '@react-native-firebase/messaging'];

/** All Android permissions that the app and its packages request. */
const permissions = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_NETWORK_STATE',
  'ACCESS_WIFI_STATE',
  'CAMERA',
  'FOREGROUND_SERVICE',
  'FOREGROUND_SERVICE_MEDIA_PLAYBACK',
  'INTERNET',
  'MODIFY_AUDIO_SETTINGS',
  'POST_NOTIFICATIONS',
  'RECEIVE_BOOT_COMPLETED',
  'VIBRATE',
  'WRITE_EXTERNAL_STORAGE',
];

/** All permission prompts of the iPhone app. */
const usageDescriptions = [
  'NSCameraUsageDescription',
  'NSFaceIDUsageDescription',
  'NSLocationWhenInUseUsageDescription',
  'NSPhotoLibraryAddUsageDescription',
  'NSPhotoLibraryUsageDescription',
  'NSUserTrackingUsageDescription',
];

/** Placeholders for Firebase's settings files. */
const androidFirebaseSettings = {
  project_info: { project_number: '1', project_id: 'sample' },
  client: [
    {
      client_info: {
        mobilesdk_app_id: '1:1:android:1',
        android_client_info: { package_name: appId },
      },
      api_key: [{ current_key: 'none' }],
    },
  ],
  configuration_version: '1',
};
const iosFirebaseSettings = `<?xml version="1.0" encoding="UTF-8"?>
<plist version="1.0"><dict>
<key>BUNDLE_ID</key><string>${appId}</string>
<key>GOOGLE_APP_ID</key><string>1:1:ios:1</string>
<key>GCM_SENDER_ID</key><string>1</string>
<key>REVERSED_CLIENT_ID</key><string>com.googleusercontent.apps.1</string>
</dict></plist>`;

/**
 * Shared by all the checks, which run at the same time. Failed expectations are collected here
 * instead of thrown, so that one run reports as many problems as possible.
 */
const problems = [];
const expectThat = (condition, problem) => {
  if (!condition) problems.push(problem);
};
/**
 * Compares in both directions. With CAMERA, CAMERA and NFC as actual names, and CAMERA and VIBRATE
 * as expected ones, it reports NFC once as added and VIBRATE as missing.
 */
const expectSamePermissions = (actual, expected, app) => {
  const added = [...new Set(actual)].filter((name) => !expected.includes(name));
  const missing = expected.filter((name) => !actual.includes(name));
  expectThat(added.length === 0, `${app} also asks for ${added.join(', ')}`);
  expectThat(missing.length === 0, `${app} no longer asks for ${missing.join(', ')}`);
};

/** Settings of a build without a back end. */
const noServices = {
  EXPO_PUBLIC_PROD_SETTINGS: '',
  EXPO_PUBLIC_STAGE_SETTINGS: '',
  EXPO_PUBLIC_SANDBOX_HOST: '',
};

/** Generates both native projects in a temporary folder and passes their files to `check`. */
async function checkProjects(ownSettings, check) {
  // The caller's settings win, and those it leaves out stay empty.
  const settings = { ...noServices, ...ownSettings };
  // Each call has its own folder, because several run at once and would otherwise overwrite each
  // other's native projects.
  const folder = mkdtempSync(join(tmpdir(), 'phones-'));
  try {
    // The paths are relative to the working directory, so the script must start in the project's
    // root. Whatever the app's config and plugins read must be in this list, because they run on
    // the copy.
    for (const path of [
      'app.json',
      'app.config.js',
      'package.json',
      'react-native.config.js',
      'tsconfig.json',
      'plugins',
      'assets',
      'src/config',
      'src/resources/mergeDeep.ts',
    ]) {
      cpSync(path, join(folder, path), { recursive: true });
    }
    // The target must be absolute, because a relative one would be looked up from the temporary
    // folder.
    symlinkSync(resolve('node_modules'), join(folder, 'node_modules'));
    // Both Firebase files are written for every run, but take effect only if the settings name
    // their paths, as `checkWithFirebase` does.
    writeFileSync(join(folder, 'android.json'), JSON.stringify(androidFirebaseSettings));
    writeFileSync(join(folder, 'ios.plist'), iosFirebaseSettings);
    // Single quotes keep the double quotes of JSON values intact. The values themselves must not
    // contain single quotes.
    const lines = Object.entries(settings).map(([name, value]) => `${name}='${value}'`);
    writeFileSync(join(folder, '.env.local'), lines.join('\n'));
    // Variables that are already in the environment win over `.env.local`. Without this filter, a
    // value from the developer's shell would replace the one under test.
    const inheritedEnv = Object.entries(process.env).filter(([name]) => !(name in settings));
    const options = { cwd: folder, env: { ...Object.fromEntries(inheritedEnv), CI: '1' } };
    // Creates the `android` and `ios` folders that everything below reads. If the command fails,
    // `run` rejects with an error that carries `stderr`, which `checkMissingSettings` inspects.
    await run(process.execPath, ['node_modules/expo/bin/cli', 'prebuild', '--no-install'], options);
    const getLinkedPackages = async (platform) => {
      // With `--eval`, the first extra argument takes the place that a script's path usually has
      // in `process.argv`. So `expo-modules-autolinking` only fills that place, and the tool sees
      // `react-native-config` as its command.
      const script = "require('expo/bin/autolinking')";
      const command = ['expo-modules-autolinking', 'react-native-config', '--json', '--platform'];
      const { stdout } = await run(
        process.execPath,
        ['--no-warnings', '--eval', script, ...command, platform],
        options,
      );
      return Object.entries(JSON.parse(stdout).dependencies);
    };
    const readProjectFile = (path) => readFileSync(join(folder, path), 'utf8');
    // Gives `com/quorvane/kindrel/bc`, as Android sources are stored by package name.
    const sourceFolder = `android/app/src/main/java/${appId.replaceAll('.', '/')}`;
    // Must be awaited, because the `finally` block deletes the folder as soon as this function
    // leaves the `try`.
    await check({
      activity: readProjectFile(`${sourceFolder}/MainActivity.kt`),
      pushService: readProjectFile(`${sourceFolder}/PushService.kt`),
      manifest: readProjectFile('android/app/src/main/AndroidManifest.xml'),
      infoPlist: readProjectFile('ios/KindrelBC/Info.plist'),
      gradleProperties: readProjectFile('android/gradle.properties'),
      appDelegate: readProjectFile('ios/KindrelBC/AppDelegate.swift'),
      entitlements: readProjectFile('ios/KindrelBC/KindrelBC.entitlements'),
      podProperties: JSON.parse(readProjectFile('ios/Podfile.properties.json')),
      gradle: readProjectFile('android/app/build.gradle'),
      hasFile: (path) => existsSync(join(folder, path)),
      androidPackages: (await getLinkedPackages('android')).map(([name]) => name),
      iosPackages: (await getLinkedPackages('ios')).map(([name]) => name),
    });
  } finally {
    // Also runs after a failed prebuild. It removes the link to `node_modules`, not the packages
    // behind it.
    rmSync(folder, { recursive: true, force: true });
  }
}

/** Returns the permissions that a manifest requests, and those that it blocks although a package requests them. */
function permissionsIn(manifest) {
  // `match` returns null rather than an empty list if the manifest has no such entries, as in many
  // packages.
  const entries = manifest.match(/<uses-permission[^>]*>/g) ?? [];
  // Shortens `android.permission.CAMERA` to `CAMERA`, the form used in `permissions`. Names with
  // any other prefix stay complete.
  const getName = (entry) => /android:name="(?:android\.permission\.)?([^"]+)"/.exec(entry)[1];
  const isBlocked = (entry) => entry.includes('tools:node="remove"');
  return {
    requested: entries.filter((entry) => !isBlocked(entry)).map(getName),
    blocked: entries.filter(isBlocked).map(getName),
  };
}

const listInstalledPackages = () =>
  readdirSync('node_modules').flatMap((name) =>
    name.startsWith('@')
      ? readdirSync(join('node_modules', name)).map((inner) => `${name}/${inner}`)
      : [name],
  );

/** Returns the notification channel that Firebase uses by default. */
const getDefaultChannel = ({ manifest }) =>
  /default_notification_channel_id" android:value="([^"]+)"/.exec(manifest)?.[1];

/** A build that connects to `npm start` on this machine, without pushes. */
const settingsWithoutFirebase = {
  GOOGLE_SERVICES_JSON: '',
  GOOGLE_SERVICE_INFO_PLIST: '',
  EXPO_PUBLIC_SANDBOX_HOST: 'localhost',
};

const checkWithoutFirebase = () =>
  checkProjects(settingsWithoutFirebase, (project) => {
    const appPermissions = permissionsIn(project.manifest);
    // Gradle merges the packages' manifests into the app's only during a build, which doesn't
    // happen here. So their permissions are gathered from the installed packages, except for
    // Firebase's, which this build must not link.
    const packagePermissions = listInstalledPackages()
      .filter((name) => !firebasePackages.includes(name))
      .map((name) => join('node_modules', name, 'android/src/main/AndroidManifest.xml'))
      .filter((path) => existsSync(path))
      .flatMap((path) => permissionsIn(readFileSync(path, 'utf8')).requested);
    // A removal in the app's manifest also applies to packages. If a package requests RECORD_AUDIO
    // and the app removes it, the finished app doesn't ask for it.
    const requested = [...appPermissions.requested, ...packagePermissions].filter(
      (name) => !appPermissions.blocked.includes(name),
    );
    expectSamePermissions(requested, permissions, 'The Android app');
    expectSamePermissions(
      project.infoPlist.match(/NS\w+UsageDescription/g),
      usageDescriptions,
      'The iPhone app',
    );
    // Android recreates an activity for any configuration change that its manifest entry doesn't
    // list.
    expectThat(
      /configChanges="[^"]*fontScale/.test(project.manifest),
      'A new font size restarts the Android app’s page',
    );
    expectThat(
      project.manifest.includes('usesCleartextTraffic="true"'),
      'The Android app can’t connect to `npm start`',
    );
    expectThat(
      project.manifest.includes('allowBackup="false"'),
      'Backups include the member’s data',
    );
    // `setIntent` replaces the intent that the activity returns later, so both parts have to
    // survive in the generated Kotlin code.
    expectThat(
      ['setIntent(intent)', 'replaceExtras'].every((part) => project.activity.includes(part)),
      'Links and pushes are lost or opened twice after Android has ended the app',
    );
    expectThat(
      project.gradleProperties.includes('android.enableMinifyInReleaseBuilds=false'),
      'The Android app’s classes are renamed, so it can’t recognise a cancelled passkey',
    );
    expectThat(
      project.infoPlist.includes('SceneDelegate'),
      'The iPhone app doesn’t use scenes, so iOS 27 stops it at launch',
    );
    // The service must be registered, and its source must contain the manifest's default channel
    // in quotes. If the manifest names no channel, the search is for "undefined" in quotes.
    expectThat(
      project.manifest.includes('.PushService') &&
        project.pushService.includes(`"${getDefaultChannel(project)}"`),
      'Chat pushes don’t use the app’s own notification channel',
    );
    const linkedPackages = [...project.androidPackages, ...project.iosPackages];
    expectThat(
      !firebasePackages.some((name) => linkedPackages.includes(name)),
      'The Firebase SDK is linked without being needed',
    );
    expectThat(
      !project.appDelegate.includes('FirebaseApp'),
      'Firebase is started without its settings, which crashes the app',
    );
  });

/**
 * The counterpart of `checkWithoutFirebase`: the paths point to the placeholder files, and the
 * build number and site are values that must reappear in the generated projects.
 */
const checkWithFirebase = () =>
  checkProjects(
    {
      GOOGLE_SERVICES_JSON: './android.json',
      GOOGLE_SERVICE_INFO_PLIST: './ios.plist',
      BUILD_NUMBER: '42',
      EXPO_PUBLIC_PROD_SETTINGS: JSON.stringify(sandboxEnvironment(`https://${site}`)),
    },
    (project) => {
      expectThat(
        project.hasFile('android/app/google-services.json'),
        'The Firebase settings for Android are missing',
      );
      expectThat(
        project.gradle.includes('com.google.gms.google-services'),
        'Gradle ignores the Firebase settings',
      );
      expectThat(
        project.hasFile('ios/KindrelBC/GoogleService-Info.plist'),
        'The Firebase settings for iPhones are missing',
      );
      expectThat(
        project.appDelegate.includes('FirebaseApp.configure()'),
        'Firebase isn’t started on iPhones',
      );
      expectThat(
        project.podProperties['ios.useFrameworks'] === 'dynamic',
        'Firebase needs dynamic frameworks',
      );
      expectThat(
        firebasePackages.every(
          (name) => project.iosPackages.includes(name) && !project.androidPackages.includes(name),
        ),
        'The Firebase SDK must be linked on iPhones only',
      );
      // The number must arrive in both projects: unquoted in Gradle, and as the string that
      // follows its key in the property list, whatever whitespace lies between them.
      expectThat(
        project.gradle.includes('versionCode 42') &&
          /CFBundleVersion<\/key>\s*<string>42</.test(project.infoPlist),
        'BUILD_NUMBER is ignored, so stores reject the next build',
      );
      // The settings contain the site as a full URL, but the entitlement needs the bare host:
      // `webcredentials:community.example.com`.
      expectThat(
        project.entitlements.includes(`webcredentials:${site}`),
        'Passkeys don’t work on iPhones',
      );
      expectThat(
        project.manifest.includes(`android:host="${site}"`),
        'Links don’t open the Android app',
      );
    },
  );

const checkBundles = async () => {
  const folder = 'dist-phones';
  // Bytecode and minified code take longer to build, and nothing here checks them.
  const options = ['--no-bytecode', '--no-minify', '--output-dir', folder];
  const platforms = ['-p', 'android', '-p', 'ios'];
  const cli = ['node_modules/expo/bin/cli', 'export', ...platforms, ...options];
  // `sandboxEnv` comes last, so that it wins over variables of the same name in the shell.
  await run(process.execPath, cli, { env: { ...process.env, ...sandboxEnv } });
  // The names are relative to `folder` and include subfolders. Without `--no-bytecode`, the
  // bundles would end in `.hbc` and this filter would miss them.
  const apps = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) =>
    name.endsWith('.js'),
  );
  for (const name of apps) {
    // This searches for exact text, including its spaces, so it relies on the bundles not being
    // minified.
    const usesReactNativeFetch = readFileSync(join(folder, name), 'utf8').includes(
      'useRnFetch = true',
    );
    expectThat(
      usesReactNativeFetch,
      `${name} uses Expo’s fetch, which accepts incomplete responses`,
    );
  }
};

/**
 * Here failure is the expected result. A build that succeeds has no `reason`, so the text becomes
 * "undefined" and the expectation fails, as it does if a build stops with some other error.
 */
const checkMissingSettings = async () => {
  // `noServices` must come last, to blank whatever the shell or `sandboxEnv` has set.
  const env = { ...process.env, ...sandboxEnv, ...noServices };
  const cli = ['node_modules/expo/bin/cli', 'export', '-p', 'ios', '--output-dir', 'dist-nowhere'];
  const builds = [run(process.execPath, cli, { env }), checkProjects({}, () => undefined)];
  for (const { reason } of await Promise.allSettled(builds))
    expectThat(
      String(reason?.stderr).includes('EXPO_PUBLIC_PROD_SETTINGS is missing'),
      'A build without any services succeeds',
    );
};

/**
 * Waits for all the checks even if one rejects, so that a crash in one doesn't hide the problems
 * found by the others.
 */
const results = await Promise.allSettled([
  checkBundles(),
  checkWithoutFirebase(),
  checkWithFirebase(),
  checkMissingSettings(),
]);
// These are unexpected errors, such as a command that exits with a failure. Only errors from
// commands have `stdout`, hence the fallback.
for (const { reason } of results) {
  if (reason) problems.push(`${reason.message}\n${reason.stdout ?? ''}`);
}
for (const problem of problems) console.error(problem);
// Setting the code instead of calling `process.exit` lets Node finish writing the messages first.
process.exitCode = problems.length > 0 ? 1 : 0;
