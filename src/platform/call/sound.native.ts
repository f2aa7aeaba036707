import type { AudioPlayer } from 'expo-audio';
import { Vibration } from 'react-native';

let ringtone: AudioPlayer | undefined;

/** In milliseconds. After this time, a ringtone in the background stops. */
const maxRingTime = 45_000;

/** Plays the ringtone until `stopRingtone` is called. The phone stays silent if it is muted. */
export function startRingtone(): void {
  stopRingtone();
  const { createAudioPlayer, setAudioModeAsync } = require('expo-audio') as typeof import('expo-audio');
  const player = createAudioPlayer(require('@/assets/ringtone.mp3'));
  player.loop = true;
  ringtone = player;
  const startTime = Date.now();
  // The app stops the ringtone with a timer, but the phone pauses timers in the background. The player's events still
  // arrive, so they also stop the ringtone.
  player.addListener('playbackStatusUpdate', () => {
    const isCurrentRingtone = ringtone === player;
    const isTimeOver = Date.now() - startTime > maxRingTime;
    if (!isCurrentRingtone || !isTimeOver) return;
    stopRingtone();
    stopVibration();
  });
  const playUnlessStopped = () => {
    if (ringtone === player) player.play();
  };
  // If the phone fails to set the mode, the ringtone has to play anyway.
  setAudioModeAsync({ playsInSilentMode: false }).then(playUnlessStopped, playUnlessStopped);
}

export function stopRingtone(): void {
  ringtone?.pause();
  ringtone?.remove();
  ringtone = undefined;
}

/** Repeats a pause and a vibration until `stopVibration` is called. Both times are in milliseconds. */
export const startVibration = (pauseAndVibration: [number, number]): void => Vibration.vibrate(pauseAndVibration, true);

export const stopVibration = (): void => Vibration.cancel();
