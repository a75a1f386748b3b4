const { withMainActivity } = require('expo/config-plugins');

const start = 'super.onCreate(null)';
const forget = `// Opened from the recent apps, the app would get once more the link that it was first opened with.
    val isFollowed = savedInstanceState != null ||
      (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isFollowed) intent.data = null
    `;

/** On Android a link that opens the app is followed once. */
module.exports = (config) =>
  withMainActivity(config, ({ modResults, ...rest }) => {
    if (!modResults.contents.includes(start)) throw new Error('MainActivity has another start');
    const contents = modResults.contents.replace(start, forget + start);
    return { ...rest, modResults: { ...modResults, contents } };
  });
