/**
 * Adds a method to the generated Android activity that recolours the navigation bar's buttons
 * after each configuration change, placed by `rewrite` directly after the line that opens the
 * class.
 */
const { withMainActivity } = require('expo/config-plugins');
const rewrite = require('./rewrite');

const classStart = 'class MainActivity : ReactActivity() {\n';
/**
 * In the light theme, `mode` differs from UI_MODE_NIGHT_YES, so the flag becomes true and the
 * buttons dark. In the dark theme, it becomes false.
 */
const updateButtons = `  // React Native sets the colour of the navigation bar's buttons only when the window opens.
  override fun onConfigurationChanged(newConfig: android.content.res.Configuration) {
    super.onConfigurationChanged(newConfig)
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.Q) return // before Android 10 the bar has its own background
    val mode = resources.configuration.uiMode and android.content.res.Configuration.UI_MODE_NIGHT_MASK
    androidx.core.view.WindowCompat.getInsetsController(window, window.decorView)
      .isAppearanceLightNavigationBars = mode != android.content.res.Configuration.UI_MODE_NIGHT_YES
  }

`;

/** Updates the buttons in Android's navigation bar when the app switches between the light and the dark theme. */
module.exports = (config) =>
  withMainActivity(config, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: rewrite(modResults, classStart, classStart + updateButtons),
  }));
