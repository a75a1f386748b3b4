/**
 * Patches the generated Android activity in two places, so that a new intent is stored for later
 * reading and one that was already handled is emptied on a restart.
 */
const { withMainActivity } = require('expo/config-plugins');
const rewrite = require('./rewrite');

const classStart = 'class MainActivity : ReactActivity() {\n';
const storeIntent = `  // React Native ignores links and pushes tapped while it starts. It reads them from the activity's intent later.
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

`;

const superCall = 'super.onCreate(null)';
/**
 * Has to run before `super.onCreate`, so that nothing started there reads the old intent. The
 * trailing spaces indent that call, which follows.
 */
const clearHandledIntent = `// When Android restores the app, or opens it from the recent apps, the intent still contains the link or push that
    // opened it the first time.
    val isHandled = savedInstanceState != null ||
      (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isHandled) {
      intent.data = null
      intent.replaceExtras(Bundle())
    }
    `;

/** Opens each link or push that starts the Android app exactly once. */
module.exports = (config) =>
  withMainActivity(config, ({ modResults, ...rest }) => {
    // The second rewrite builds on this result. Starting from `modResults` again would drop
    // `onNewIntent`.
    const withStoredIntent = rewrite(modResults, classStart, classStart + storeIntent);
    return {
      ...rest,
      modResults: rewrite(withStoredIntent, superCall, clearHandledIntent + superCall),
    };
  });
