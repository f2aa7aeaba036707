const { withMainActivity } = require('expo/config-plugins');

const start = 'override fun onCreate(savedInstanceState: Bundle?) {';

const code = `
  override fun onNewIntent(intent: android.content.Intent) {
    // The app asks for it once it has loaded. Expo hands on no notification that comes before.
    setIntent(intent)
    if (reactDelegate == null) {
      expo.modules.notifications.service.delegates.ExpoNotificationLifecycleListener().onNewIntent(intent)
    }
    super.onNewIntent(intent)
  }

  ${start}
    // Android builds the activity again with the link or notification that first opened it.
    val isFromHistory = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromHistory) setIntent(android.content.Intent())
`.trim();

/** A link or notification is followed once, and none is lost while an app that Android has ended starts again. */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(start)) throw new Error('MainActivity has no place for new intents.');
    mod.modResults.contents = contents.replace(start, code);
    return mod;
  });
