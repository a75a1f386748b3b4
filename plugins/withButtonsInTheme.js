const { withMainActivity } = require('expo/config-plugins');
const rewrite = require('./rewrite');

const start = 'class MainActivity : ReactActivity() {\n';
const follow = `  // React Native colours Android's own buttons below the page when the window opens, and never again.
  override fun onConfigurationChanged(newConfig: android.content.res.Configuration) {
    super.onConfigurationChanged(newConfig)
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.Q) return // there they keep a ground of their own
    val mode = resources.configuration.uiMode and android.content.res.Configuration.UI_MODE_NIGHT_MASK
    androidx.core.view.WindowCompat.getInsetsController(window, window.decorView)
      .isAppearanceLightNavigationBars = mode != android.content.res.Configuration.UI_MODE_NIGHT_YES
  }

`;

/** Lets the buttons of Android follow when the app turns dark or light. */
module.exports = (config) =>
  withMainActivity(config, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: rewrite(modResults, start, start + follow),
  }));
