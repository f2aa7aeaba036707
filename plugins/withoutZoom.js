const { withGradleProperties, withSettingsGradle } = require('expo/config-plugins');

const packages = 'expoAutolinking.rnConfigCommand)';

/**
 * Zoom's package can't be installed below Android 9, and React Native starts every package with the app. So a build for
 * Android 8 leaves it out. The app notices, and asks for calls by Twilio.
 */
module.exports = (config) => {
  const withoutPackage = withSettingsGradle(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(packages)) throw new Error('settings.gradle has no place to leave out Zoom.');
    const fewer = packages.replace(')', " + ['--exclude', '@zoom/react-native-videosdk'])");
    mod.modResults.contents = contents.replace(packages, fewer);
    return mod;
  });
  return withGradleProperties(withoutPackage, (mod) => {
    const version = mod.modResults.find(({ key }) => key === 'android.minSdkVersion');
    version.value = '26';
    return mod;
  });
};
