// Bundles both phone apps, and makes their native projects as a build would, to see what they ask for and hold.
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
import { ownServices } from './setup.mjs';

const { sandboxEnvironment } = requireTypeScript('../src/config/deployment.ts', import.meta.url);

const run = promisify(execFile);
const appId = 'com.quorvane.kindrel.bc';
const site = 'community.example.com';
const firebase = ['@react-native-firebase/app', '@react-native-firebase/messaging'];

/** All that Android is asked for, by the app itself and by its packages. */
const permissions = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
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

/** What an iPhone asks its owner, each with a sentence of ours. */
const questions = [
  'NSCameraUsageDescription',
  'NSFaceIDUsageDescription',
  'NSLocationWhenInUseUsageDescription',
  'NSMotionUsageDescription',
  'NSPhotoLibraryUsageDescription',
  'NSUserTrackingUsageDescription',
];

/** Firebase's files have this shape. Nothing is behind them. */
const androidFile = {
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
const iosFile = `<?xml version="1.0" encoding="UTF-8"?>
<plist version="1.0"><dict>
<key>BUNDLE_ID</key><string>${appId}</string>
<key>GOOGLE_APP_ID</key><string>1:1:ios:1</string>
<key>GCM_SENDER_ID</key><string>1</string>
<key>REVERSED_CLIENT_ID</key><string>com.googleusercontent.apps.1</string>
</dict></plist>`;

const problems = [];
const expectThat = (isSo, what) => {
  if (!isSo) problems.push(what);
};
const expectSame = (found, wanted, where) => {
  const added = [...new Set(found)].filter((name) => !wanted.includes(name));
  const missing = wanted.filter((name) => !found.includes(name));
  expectThat(added.length === 0, `${where} also asks for ${added.join(', ')}`);
  expectThat(missing.length === 0, `${where} no longer asks for ${missing.join(', ')}`);
};

const noServices = {
  EXPO_PUBLIC_PROD_SETTINGS: '',
  EXPO_PUBLIC_STAGE_SETTINGS: '',
  EXPO_PUBLIC_SANDBOX_HOST: '',
};

/** Makes both projects in a folder of their own and hands it over. */
async function inProjects(ownSettings, check) {
  const settings = { ...noServices, ...ownSettings };
  const folder = mkdtempSync(join(tmpdir(), 'phones-'));
  try {
    for (const part of [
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
      cpSync(part, join(folder, part), { recursive: true });
    }
    symlinkSync(resolve('node_modules'), join(folder, 'node_modules'));
    writeFileSync(join(folder, 'android.json'), JSON.stringify(androidFile));
    writeFileSync(join(folder, 'ios.plist'), iosFile);
    const lines = Object.entries(settings).map(([name, value]) => `${name}='${value}'`);
    writeFileSync(join(folder, '.env.local'), lines.join('\n'));
    const shell = Object.entries(process.env).filter(([name]) => !(name in settings));
    const options = { cwd: folder, env: { ...Object.fromEntries(shell), CI: '1' } };
    await run(process.execPath, ['node_modules/expo/bin/cli', 'prebuild', '--no-install'], options);
    const linked = async (platform) => {
      const script = "require('expo/bin/autolinking')";
      const command = ['expo-modules-autolinking', 'react-native-config', '--json', '--platform'];
      const { stdout } = await run(
        process.execPath,
        ['--no-warnings', '--eval', script, ...command, platform],
        options,
      );
      return Object.entries(JSON.parse(stdout).dependencies);
    };
    const file = (path) => readFileSync(join(folder, path), 'utf8');
    const code = `android/app/src/main/java/${appId.replaceAll('.', '/')}`;
    await check({
      activity: file(`${code}/MainActivity.kt`),
      application: file(`${code}/MainApplication.kt`),
      pushes: file(`${code}/PushService.kt`),
      manifest: file('android/app/src/main/AndroidManifest.xml'),
      info: file('ios/KindrelBC/Info.plist'),
      delegate: file('ios/KindrelBC/AppDelegate.swift'),
      rights: file('ios/KindrelBC/KindrelBC.entitlements'),
      pods: JSON.parse(file('ios/Podfile.properties.json')),
      gradle: file('android/app/build.gradle'),
      has: (path) => existsSync(join(folder, path)),
      onAndroid: (await linked('android')).map(([name]) => name),
      onIPhones: (await linked('ios')).map(([name]) => name),
    });
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

/** The permissions that a manifest names, and those it takes back from the packages. */
function permissionsIn(manifest) {
  const entries = manifest.match(/<uses-permission[^>]*>/g) ?? [];
  const named = (entry) => /android:name="(?:android\.permission\.)?([^"]+)"/.exec(entry)[1];
  const isBlocked = (entry) => entry.includes('tools:node="remove"');
  return {
    asked: entries.filter((entry) => !isBlocked(entry)).map(named),
    blocked: entries.filter(isBlocked).map(named),
  };
}

const packages = () =>
  readdirSync('node_modules').flatMap((name) =>
    name.startsWith('@')
      ? readdirSync(join('node_modules', name)).map((inner) => `${name}/${inner}`)
      : [name],
  );

/** The channel that Firebase itself shows pushes in. */
const channelOf = ({ manifest }) =>
  /default_notification_channel_id" android:value="([^"]+)"/.exec(manifest)?.[1];

const onTrial = {
  GOOGLE_SERVICES_JSON: '',
  GOOGLE_SERVICE_INFO_PLIST: '',
  EXPO_PUBLIC_SANDBOX_HOST: 'localhost',
};

const withoutFirebase = () =>
  inProjects(onTrial, (made) => {
    const own = permissionsIn(made.manifest);
    const brought = packages()
      .filter((name) => !firebase.includes(name))
      .map((name) => join('node_modules', name, 'android/src/main/AndroidManifest.xml'))
      .filter((path) => existsSync(path))
      .flatMap((path) => permissionsIn(readFileSync(path, 'utf8')).asked);
    const asked = [...own.asked, ...brought].filter((name) => !own.blocked.includes(name));
    expectSame(asked, permissions, 'The Android app');
    expectSame(made.info.match(/NS\w+UsageDescription/g), questions, 'The iPhone app');
    expectThat(
      /configChanges="[^"]*fontScale/.test(made.manifest),
      'Larger type starts pages anew',
    );
    expectThat(
      made.manifest.includes('usesCleartextTraffic="true"'),
      'Android apps can’t talk to `npm start`',
    );
    expectThat(
      made.manifest.includes('allowBackup="false"'),
      'Backups take the member’s data along',
    );
    expectThat(
      ['setIntent(intent)', 'replaceExtras'].every((part) => made.activity.includes(part)),
      'Links and pushes are lost, or followed twice, when Android has ended the app',
    );
    expectThat(
      made.application.includes('ACTION_AUDIO_BECOMING_NOISY'),
      'Sound goes on without headphones',
    );
    expectThat(
      made.manifest.includes('.PushService') && made.pushes.includes(`"${channelOf(made)}"`),
      'Pushes of the chat arrive in a channel of their own',
    );
    const linked = [...made.onAndroid, ...made.onIPhones];
    expectThat(!firebase.some((name) => linked.includes(name)), 'Firebase’s kit is there in vain');
    expectThat(!made.delegate.includes('FirebaseApp'), 'Without its file Firebase ends the app');
  });

const withFirebase = () =>
  inProjects(
    {
      GOOGLE_SERVICES_JSON: './android.json',
      GOOGLE_SERVICE_INFO_PLIST: './ios.plist',
      BUILD_NUMBER: '42',
      EXPO_PUBLIC_PROD_SETTINGS: JSON.stringify(sandboxEnvironment(`https://${site}`)),
    },
    (made) => {
      expectThat(
        made.has('android/app/google-services.json'),
        'Firebase’s Android file is missing',
      );
      expectThat(made.gradle.includes('com.google.gms.google-services'), 'Gradle passes it over');
      expectThat(
        made.has('ios/KindrelBC/GoogleService-Info.plist'),
        'Firebase’s iOS file is missing',
      );
      expectThat(
        made.delegate.includes('FirebaseApp.configure()'),
        'Firebase isn’t started on iPhones',
      );
      expectThat(made.pods['ios.useFrameworks'] === 'dynamic', 'Firebase needs dynamic frameworks');
      expectThat(
        firebase.every((name) => made.onIPhones.includes(name) && !made.onAndroid.includes(name)),
        'Firebase’s kit belongs to iPhones alone',
      );
      expectThat(
        made.gradle.includes('versionCode 42') &&
          /CFBundleVersion<\/key>\s*<string>42</.test(made.info),
        'Stores refuse a second build',
      );
      expectThat(made.rights.includes(`webcredentials:${site}`), 'iPhones offer no passkeys');
      expectThat(made.manifest.includes(`android:host="${site}"`), 'Links open no Android app');
    },
  );

const bundles = async () => {
  const folder = 'dist-phones';
  // Smaller ones would take longer, and show nothing more.
  const options = ['--no-bytecode', '--no-minify', '--output-dir', folder];
  const platforms = ['-p', 'android', '-p', 'ios'];
  const cli = ['node_modules/expo/bin/cli', 'export', ...platforms, ...options];
  await run(process.execPath, cli, { env: { ...process.env, ...ownServices } });
  const apps = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) =>
    name.endsWith('.js'),
  );
  for (const name of apps) {
    const usesReactNatives = readFileSync(join(folder, name), 'utf8').includes('useRnFetch = true');
    expectThat(usesReactNatives, `${name} takes half an answer for a whole one`);
  }
};

const withoutSettings = async () => {
  const env = { ...process.env, ...ownServices, ...noServices };
  const cli = ['node_modules/expo/bin/cli', 'export', '-p', 'ios', '--output-dir', 'dist-nowhere'];
  const builds = [run(process.execPath, cli, { env }), inProjects({}, () => undefined)];
  for (const { reason } of await Promise.allSettled(builds))
    expectThat(
      String(reason?.stderr).includes('EXPO_PUBLIC_PROD_SETTINGS is missing'),
      'An app that knows no services is built all the same',
    );
};

const results = await Promise.allSettled([
  bundles(),
  withoutFirebase(),
  withFirebase(),
  withoutSettings(),
]);
for (const { reason } of results) {
  if (reason) problems.push(`${reason.message}\n${reason.stdout ?? ''}`);
}
for (const problem of problems) console.error(problem);
process.exitCode = problems.length > 0 ? 1 : 0;
