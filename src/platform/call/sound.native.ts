import type { AudioPlayer } from 'expo-audio';
import { Platform, Vibration } from 'react-native';

let ringtone: AudioPlayer | undefined;

/** Android lends an app the ringtone that its owner has chosen; an iPhone doesn't. */
export function startRingtone(): void {
  stopRingtone();
  const { createAudioPlayer } = require('expo-audio') as typeof import('expo-audio');
  ringtone = createAudioPlayer(
    Platform.OS === 'android' ? { uri: 'content://settings/system/ringtone' } : require('@/assets/ringtone.mp3'),
  );
  ringtone.loop = true;
  ringtone.play();
}

export function stopRingtone(): void {
  ringtone?.pause();
  ringtone?.remove();
  ringtone = undefined;
}

/** Waits and vibrates in turns, until it is stopped. */
export const startVibration = (pattern: [number, number]): void => Vibration.vibrate(pattern, true);

export const stopVibration = (): void => Vibration.cancel();
