/**
 * Gives the generated Android project its own messaging service, which adds the app's channel to
 * data-only pushes that name none. Three changes are chained, each receiving the config that the
 * one before returned: the service's source is written, the Firebase library it compiles against
 * is declared, and the service is registered in the manifest. All three are needed for Android to
 * build and call it.
 */
const { readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const {
  AndroidConfig,
  withAndroidManifest,
  withAppBuildGradle,
  withDangerousMod,
} = require('expo/config-plugins');
const rewrite = require('./rewrite');

const createService = (appId, channel) => `package ${appId}

import android.os.Bundle
import com.google.firebase.messaging.RemoteMessage
import expo.modules.notifications.service.ExpoFirebaseMessagingService

/**
 * Chat pushes contain only data and name no channel. expo-notifications would create another channel for them, so they
 * would still arrive after the member has switched off the app's own channel.
 */
class PushService : ExpoFirebaseMessagingService() {
  override fun onMessageReceived(remoteMessage: RemoteMessage) {
    val hasNoChannel = remoteMessage.notification == null && remoteMessage.data["channelId"] == null
    super.onMessageReceived(if (hasNoChannel) withAppChannel(remoteMessage) else remoteMessage)
  }

  // Creates a new message, because changes to the data of the received one don't reach the code that shows it.
  private fun withAppChannel(received: RemoteMessage): RemoteMessage {
    val content = Bundle()
    for ((name, value) in received.data) content.putString(name, value)
    content.putString("google.message_id", received.messageId)
    content.putLong("google.sent_time", received.sentTime)
    content.putString("channelId", "${channel}")
    return RemoteMessage(content)
  }
}
`;

const dependencies = '\ndependencies {\n';

/** Returns the Firebase dependency of expo-notifications. The app has to declare it too, to use it in its own code. */
function findFirebaseDependency(projectRoot) {
  // Resolving from the project's root finds the copy that the app itself uses.
  const packageFolder = path.dirname(
    require.resolve('expo-notifications/package.json', { paths: [projectRoot] }),
  );
  // Matches only a version written out in digits. One given through a Gradle variable would lead
  // to the error below.
  const [firebase] =
    /com\.google\.firebase:firebase-messaging:[\d.]+/.exec(
      readFileSync(path.join(packageFolder, 'android/build.gradle'), 'utf8'),
    ) ?? [];
  if (!firebase) throw new Error('expo-notifications declares no version of Firebase');
  return firebase;
}

/** Shows pushes on Android in the app's own notification channel, unless they name another one. */
module.exports = (config) => {
  const appId = config.android.package;
  // Expects the plugin to be listed as a pair of name and options. A plain string would yield its
  // first letter as `name` and not be found.
  const [, { defaultChannel }] = config.plugins.find(([name]) => name === 'expo-notifications');
  const withService = withDangerousMod(config, [
    'android',
    (project) => {
      // The folders must mirror the package: `com.example.app` gives
      // `com/example/app/PushService.kt`. Writing creates no folders, so they have to exist by
      // then.
      const source = path.join('app/src/main/java', ...appId.split('.'), 'PushService.kt');
      const file = path.join(project.modRequest.platformProjectRoot, source);
      writeFileSync(file, createService(appId, defaultChannel));
      return project;
    },
  ]);
  const withFirebase = withAppBuildGradle(withService, ({ modResults, ...rest }) => {
    // `compileOnly` makes the classes available to the compiler without packaging them, as
    // expo-notifications already brings them along.
    const firebase = `    compileOnly("${findFirebaseDependency(rest.modRequest.projectRoot)}")\n`;
    return { ...rest, modResults: rewrite(modResults, dependencies, dependencies + firebase) };
  });
  return withAndroidManifest(withFirebase, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    // A manifest without services has no such list yet.
    application.service ??= [];
    application.service.push({
      $: { 'android:name': '.PushService', 'android:exported': 'false' },
      // Android calls this service instead of that of expo-notifications, which has a lower priority.
      'intent-filter': [
        { action: [{ $: { 'android:name': 'com.google.firebase.MESSAGING_EVENT' } }] },
      ],
    });
    return project;
  });
};
