import type { AudioPlayer } from 'expo-audio';
import { Vibration } from 'react-native';

let ringtonePlayer: AudioPlayer | undefined;

/** While the app is in the background, the ringtone stops after this time. */
const maxBackgroundRingMs = 45_000;

/** Plays the ringtone until `stopRingtone` is called. The phone stays silent if it is muted. */
export function startRingtone(): void {
  stopRingtone();
  const { createAudioPlayer, setAudioModeAsync } = require('expo-audio') as typeof import('expo-audio');
  const player = createAudioPlayer(require('@/assets/ringtone.mp3'));
  player.loop = true;
  ringtonePlayer = player;
  const startTime = Date.now();
  // The screen for incoming calls stops the ringtone and the vibration with a timer. In the background, the phone
  // pauses timers, but the player's events still arrive. So this listener also stops both.
  player.addListener('playbackStatusUpdate', () => {
    const isStillRinging = ringtonePlayer === player;
    const isTimeOver = Date.now() - startTime > maxBackgroundRingMs;
    if (isStillRinging && isTimeOver) {
      stopRingtone();
      stopVibration();
    }
  });
  const playUnlessStopped = () => {
    if (ringtonePlayer === player) player.play();
  };
  // Play the ringtone even if the phone can't set the audio mode.
  setAudioModeAsync({ playsInSilentMode: false }).then(playUnlessStopped, playUnlessStopped);
}

export function stopRingtone(): void {
  ringtonePlayer?.pause();
  ringtonePlayer?.remove();
  ringtonePlayer = undefined;
}

/** Repeats a pause and a vibration until `stopVibration` is called. Both times are in milliseconds. */
export const startVibration = (pauseAndVibration: [number, number]): void => Vibration.vibrate(pauseAndVibration, true);

export const stopVibration = (): void => Vibration.cancel();
