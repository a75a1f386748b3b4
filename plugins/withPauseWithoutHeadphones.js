/**
 * Registers a broadcast receiver when the generated Android application starts, which passes the
 * system's warning that sound is about to switch to the loudspeaker on to JavaScript as
 * "headphonesGone".
 */
const { withMainApplication } = require('expo/config-plugins');
const rewrite = require('./rewrite');

const startUp = '    ApplicationLifecycleDispatcher.onApplicationCreate(this)\n';
/**
 * The React context is looked up at each event, not once at the start, when there may be none yet.
 * Without one, `?.` drops the event.
 */
const registerReceiver = `    // expo-audio ignores this event, so sound would continue on the loudspeaker.
    val headphonesReceiver = object : android.content.BroadcastReceiver() {
      override fun onReceive(context: android.content.Context, intent: android.content.Intent) {
        reactHost.currentReactContext?.emitDeviceEvent("headphonesGone")
      }
    }
    val disconnected = android.media.AudioManager.ACTION_AUDIO_BECOMING_NOISY
    registerReceiver(headphonesReceiver, android.content.IntentFilter(disconnected))
`;

/** Notifies the app on Android when headphones are disconnected, so that it pauses. iPhones pause by themselves. */
module.exports = (config) =>
  withMainApplication(config, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: rewrite(modResults, startUp, startUp + registerReceiver),
  }));
