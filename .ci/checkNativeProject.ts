// Checks that the generated Android project contains the settings without which the app can't be built or doesn't work.
import { readFileSync } from 'node:fs';

const usedPermissions = [
  'CAMERA',
  'RECORD_AUDIO',
  'MODIFY_AUDIO_SETTINGS',
  'BLUETOOTH_CONNECT',
  'VIBRATE',
  'ACCESS_FINE_LOCATION',
];

/** Packages request these permissions, but the app doesn't need them. */
const removedPermissions = [
  'READ_MEDIA_IMAGES',
  'READ_MEDIA_VIDEO',
  'READ_MEDIA_AUDIO',
  'PROJECT_MEDIA',
  'SYSTEM_ALERT_WINDOW',
];

/** The app can also be installed on phones without this hardware. */
const optionalHardware = ['camera', 'camera.autofocus'];

/** What each file must contain. */
const requiredContent: Record<string, RegExp[]> = {
  'gradle.properties': [
    /^android\.r8\.proguardAndroidTxt\.disallowed=false$/m,
    /^android\.uniquePackageNames=false$/m,
    /^android\.minSdkVersion=28$/m,
  ],
  'app/src/main/java/com/tessaline/app/MainActivity.kt': [
    /setIntent\(intent\)/,
    /setIntent\(android\.content\.Intent\(\)\)/,
  ],
  'app/proguard-rules.pro': [/^-keep class us\.zoom\.\*\*/m, /-keep class com\.twilio\.\*\*/],
  'app/src/main/AndroidManifest.xml': [
    ...usedPermissions.map((name) => new RegExp(`"android\\.permission\\.${name}"/>`)),
    ...removedPermissions.map((name) => new RegExp(`"android\\.permission\\.${name}" tools:node="remove"/>`)),
    ...optionalHardware.map(
      (name) =>
        new RegExp(`"android\\.hardware\\.${name}" android:required="false" tools:replace="android:required"/>`),
    ),
    /android:configChanges="[^"]*\|density\|fontScale\|layoutDirection\|locale"/,
    /android:launchMode="singleTask"/,
    /default_notification_channel_id" android:value="Tessaline"/,
    /android:autoVerify="true"/,
    /android:host="www\./,
    /<data android:scheme="gcash"\/>/,
  ],
};

const problems = Object.entries(requiredContent).flatMap(([file, patterns]) => {
  const text = readFileSync(`android/${file}`, 'utf8');
  const missingPatterns = patterns.filter((pattern) => !pattern.test(text));
  return missingPatterns.map((pattern) => `android/${file} contains no text that matches ${pattern}`);
});
for (const problem of problems) console.error(problem);
if (!problems.length) console.log('The native project contains all settings that the app needs.');
process.exit(problems.length ? 1 : 0);
