// Checks the generated native project for what the app can't be built, or can't work, without.
import { readFileSync } from 'node:fs';

const needed: [file: string, lines: RegExp[]][] = [
  [
    'gradle.properties',
    [
      /^android\.r8\.proguardAndroidTxt\.disallowed=false$/m,
      /^android\.uniquePackageNames=false$/m,
      /^android\.minSdkVersion=28$/m,
    ],
  ],
  [
    'app/src/main/java/com/tessaline/app/MainActivity.kt',
    [/setIntent\(intent\)/, /setIntent\(android\.content\.Intent\(\)\)/],
  ],
  ['app/proguard-rules.pro', [/^-keep class us\.zoom\.\*\*/m, /-keep class com\.twilio\.\*\*/]],
  [
    'app/src/main/AndroidManifest.xml',
    [
      ...[
        'CAMERA',
        'RECORD_AUDIO',
        'MODIFY_AUDIO_SETTINGS',
        'BLUETOOTH_CONNECT',
        'VIBRATE',
        'ACCESS_FINE_LOCATION',
      ].map((name) => new RegExp(`"android\\.permission\\.${name}"/>`)),
      ...['READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO', 'READ_MEDIA_AUDIO', 'PROJECT_MEDIA', 'SYSTEM_ALERT_WINDOW'].map(
        (name) => new RegExp(`"android\\.permission\\.${name}" tools:node="remove"/>`),
      ),
      ...['camera', 'camera.autofocus'].map(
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
  ],
];

const missing = needed.flatMap(([file, lines]) => {
  const text = readFileSync(`android/${file}`, 'utf8');
  return lines.filter((line) => !line.test(text)).map((line) => `android/${file} has no ${line}`);
});
for (const fault of missing) console.error(fault);
if (!missing.length) console.log('The native project has what the app needs.');
process.exit(missing.length ? 1 : 0);
