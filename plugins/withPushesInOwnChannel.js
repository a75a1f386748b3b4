const { readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const {
  AndroidConfig,
  withAndroidManifest,
  withAppBuildGradle,
  withDangerousMod,
} = require('expo/config-plugins');
const rewrite = require('./rewrite');

const service = (appId, channel) => `package ${appId}

import android.os.Bundle
import com.google.firebase.messaging.RemoteMessage
import expo.modules.notifications.service.ExpoFirebaseMessagingService

/**
 * The chat's pushes are bare data and name no channel. expo-notifications would show them in one that it makes up, which
 * the member's switch for the app's own doesn't silence.
 */
class PushService : ExpoFirebaseMessagingService() {
  override fun onMessageReceived(remoteMessage: RemoteMessage) {
    val isBare = remoteMessage.notification == null && remoteMessage.data["channelId"] == null
    super.onMessageReceived(if (isBare) inOwnChannel(remoteMessage) else remoteMessage)
  }

  // A message can't be changed: what is put into its data is lost on the way to the kit's own service.
  private fun inOwnChannel(sent: RemoteMessage): RemoteMessage {
    val content = Bundle()
    for ((name, value) in sent.data) content.putString(name, value)
    content.putString("google.message_id", sent.messageId)
    content.putLong("google.sent_time", sent.sentTime)
    content.putString("channelId", "${channel}")
    return RemoteMessage(content)
  }
}
`;

const dependencies = '\ndependencies {\n';

/** The kit brings Firebase along, but not to where the app's own code is compiled. */
function firebaseOf(projectRoot) {
  const kit = path.dirname(
    require.resolve('expo-notifications/package.json', { paths: [projectRoot] }),
  );
  const [firebase] =
    /com\.google\.firebase:firebase-messaging:[\d.]+/.exec(
      readFileSync(path.join(kit, 'android/build.gradle'), 'utf8'),
    ) ?? [];
  if (!firebase) throw new Error('expo-notifications names no version of Firebase');
  return firebase;
}

/** Every push on Android arrives in the app's own channel, unless it names another. */
module.exports = (config) => {
  const appId = config.android.package;
  const [, { defaultChannel }] = config.plugins.find(([name]) => name === 'expo-notifications');
  const withService = withDangerousMod(config, [
    'android',
    (project) => {
      const source = path.join('app/src/main/java', ...appId.split('.'), 'PushService.kt');
      const file = path.join(project.modRequest.platformProjectRoot, source);
      writeFileSync(file, service(appId, defaultChannel));
      return project;
    },
  ]);
  const withFirebase = withAppBuildGradle(withService, ({ modResults, ...rest }) => {
    const firebase = `    compileOnly("${firebaseOf(rest.modRequest.projectRoot)}")\n`;
    return { ...rest, modResults: rewrite(modResults, dependencies, dependencies + firebase) };
  });
  return withAndroidManifest(withFirebase, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    application.service ??= [];
    application.service.push({
      $: { 'android:name': '.PushService', 'android:exported': 'false' },
      // The kit's own has a lower priority.
      'intent-filter': [
        { action: [{ $: { 'android:name': 'com.google.firebase.MESSAGING_EVENT' } }] },
      ],
    });
    return project;
  });
};
