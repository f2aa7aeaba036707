const { AndroidConfig, withAndroidManifest, withGradleProperties } = require('expo/config-plugins');

/** What goes into `gradle.properties`. Without these, version 9 of the Android Gradle plugin refuses some packages. */
const properties = {
  // Twilio's asks for the file "proguard-android.txt".
  'android.r8.proguardAndroidTxt.disallowed': 'false',
  // Several libraries share a name: those of Zoom, and those of the store's package.
  'android.uniquePackageNames': 'false',
};

/** Changes of the phone's settings that the app follows while it runs. Any other starts it anew, at Home. */
const followed = ['density', 'fontScale', 'layoutDirection', 'locale'];

/** Some packages demand these, and the store would hide the app from phones without them. Only calls and photos do. */
const niceToHave = ['android.hardware.camera', 'android.hardware.camera.autofocus'];

module.exports = (config) => {
  const withProperties = withGradleProperties(config, (mod) => {
    for (const [key, value] of Object.entries(properties)) mod.modResults.push({ type: 'property', key, value });
    return mod;
  });
  return withAndroidManifest(withProperties, (mod) => {
    const { $: attributes } = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const known = attributes['android:configChanges']?.split('|') ?? [];
    attributes['android:configChanges'] = [...new Set([...known, ...followed])].join('|');

    mod.modResults.manifest['uses-feature'] = niceToHave.map((name) => ({
      $: { 'android:name': name, 'android:required': 'false', 'tools:replace': 'android:required' },
    }));
    return mod;
  });
};
