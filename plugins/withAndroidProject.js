const { AndroidConfig, withAndroidManifest, withGradleProperties } = require('expo/config-plugins');

/**
 * Lines for `gradle.properties`. Without them, some packages don't build with version 9 of the Android Gradle plugin.
 */
const gradleProperties = {
  // Twilio's package uses the file "proguard-android.txt".
  'android.r8.proguardAndroidTxt.disallowed': 'false',
  // Some libraries of Zoom share one package name, and some libraries of `expo-store-review` share another.
  'android.uniquePackageNames': 'false',
};

/**
 * Changes of the phone's settings that the app handles while it is running. After any other change, Android restarts
 * the app, and the user is back on the home screen.
 */
const handledConfigChanges = ['density', 'fontScale', 'layoutDirection', 'locale'];

/**
 * Some packages declare these features as required, and the store would then hide the app from phones without them. The
 * app only needs them for calls and photos.
 */
const optionalFeatures = ['android.hardware.camera', 'android.hardware.camera.autofocus'];

module.exports = (config) => {
  const configWithProperties = withGradleProperties(config, (mod) => {
    for (const [key, value] of Object.entries(gradleProperties)) mod.modResults.push({ type: 'property', key, value });
    return mod;
  });
  return withAndroidManifest(configWithProperties, (mod) => {
    const { $: activityAttributes } = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const existingChanges = activityAttributes['android:configChanges']?.split('|') ?? [];
    const configChanges = new Set([...existingChanges, ...handledConfigChanges]);
    activityAttributes['android:configChanges'] = [...configChanges].join('|');

    mod.modResults.manifest['uses-feature'] = optionalFeatures.map((featureName) => ({
      $: { 'android:name': featureName, 'android:required': 'false', 'tools:replace': 'android:required' },
    }));
    return mod;
  });
};
