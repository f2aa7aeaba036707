const { AndroidConfig, withAndroidManifest, withGradleProperties } = require('expo/config-plugins');

// The video package asks for a file of rules that the Android Gradle plugin refuses unless this is set.
const oldRules = { type: 'property', key: 'android.r8.proguardAndroidTxt.disallowed', value: 'false' };

/** Changes of the phone's settings that the app follows while it runs. Any other starts it anew, at Home. */
const followed = ['density', 'fontScale', 'layoutDirection', 'locale'];

module.exports = (config) => {
  const withRules = withGradleProperties(config, (mod) => {
    mod.modResults.push(oldRules);
    return mod;
  });
  return withAndroidManifest(withRules, (mod) => {
    const { $: attributes } = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const known = attributes['android:configChanges']?.split('|') ?? [];
    attributes['android:configChanges'] = [...new Set([...known, ...followed])].join('|');
    return mod;
  });
};
