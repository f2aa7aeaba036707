const { withMainActivity } = require('expo/config-plugins');

const onCreateStart = 'override fun onCreate(savedInstanceState: Bundle?) {';

const newOnCreateStart = `
  override fun onNewIntent(intent: android.content.Intent) {
    // The app reads the link from this intent when it has loaded.
    setIntent(intent)
    // Until the app has loaded, Expo ignores new notifications. So they have to be passed on here.
    if (reactDelegate == null) {
      expo.modules.notifications.service.delegates.ExpoNotificationLifecycleListener().onNewIntent(intent)
    }
    super.onNewIntent(intent)
  }

  ${onCreateStart}
    // When Android restarts the activity, the intent is still the link or notification that first opened the app. An
    // empty intent prevents the app from opening it again.
    val isFromHistory = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromHistory) setIntent(android.content.Intent())
`.trim();

/**
 * Makes the app open each link and each notification exactly once, even if Android has ended the app in the background
 * and restarts it.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(onCreateStart)) throw new Error('MainActivity has no place for new intents.');
    mod.modResults.contents = contents.replace(onCreateStart, newOnCreateStart);
    return mod;
  });
