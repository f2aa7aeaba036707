const { withGradleProperties, withSettingsGradle } = require('expo/config-plugins');

/** The end of the command in `settings.gradle` that lists the packages with native code. */
const packageListCommand = 'expoAutolinking.rnConfigCommand)';
const packageListCommandWithoutZoom =
  "expoAutolinking.rnConfigCommand + ['--exclude', '@zoom/react-native-videosdk'])";

const android8APILevel = '26';

/**
 * Removes Zoom's package from a build for Android 8, because the package requires Android 9. The app then uses Twilio
 * for all calls.
 */
module.exports = (config) => {
  const configWithoutPackage = withSettingsGradle(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(packageListCommand)) throw new Error('settings.gradle has no place to leave out Zoom.');
    mod.modResults.contents = contents.replace(packageListCommand, packageListCommandWithoutZoom);
    return mod;
  });
  return withGradleProperties(configWithoutPackage, (mod) => {
    const minSdkVersion = mod.modResults.find(({ key }) => key === 'android.minSdkVersion');
    minSdkVersion.value = android8APILevel;
    return mod;
  });
};
