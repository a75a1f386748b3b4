const { withMainApplication } = require('expo/config-plugins');
const rewrite = require('./rewrite');

const started = '    ApplicationLifecycleDispatcher.onApplicationCreate(this)\n';
const listen = `    // What is heard would go on over the loudspeaker: expo-audio doesn't listen for this.
    val whenHeadphonesGo = object : android.content.BroadcastReceiver() {
      override fun onReceive(context: android.content.Context, intent: android.content.Intent) {
        reactHost.currentReactContext?.emitDeviceEvent("headphonesGone")
      }
    }
    val gone = android.media.AudioManager.ACTION_AUDIO_BECOMING_NOISY
    registerReceiver(whenHeadphonesGo, android.content.IntentFilter(gone))
`;

/** Android tells the app when its headphones are pulled out or out of reach. iPhones pause by themselves. */
module.exports = (config) =>
  withMainApplication(config, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: rewrite(modResults, started, started + listen),
  }));
