const { withMainActivity } = require('expo/config-plugins');
const rewrite = require('./rewrite');

const start = 'class MainActivity : ReactActivity() {\n';
const keep = `  // React Native drops what is tapped while it starts. Later it asks the page what it was opened with.
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

`;

const create = 'super.onCreate(null)';
const forget = `// Opened from the recent apps, or again after Android has ended it, the app would get once more the link or the push
    // that it was first opened with.
    val isFollowed = savedInstanceState != null ||
      (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isFollowed) {
      intent.data = null
      intent.replaceExtras(Bundle())
    }
    `;

/** On Android a link or a push that opens the app is followed, and once. */
module.exports = (config) =>
  withMainActivity(config, ({ modResults, ...rest }) => {
    const following = rewrite(modResults, start, start + keep);
    return { ...rest, modResults: rewrite(following, create, forget + create) };
  });
