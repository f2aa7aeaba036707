import type { AudioPlayer } from 'expo-audio';
import { Vibration } from 'react-native';

let ringtone: AudioPlayer | undefined;

/** In milliseconds. Out of sight a phone holds back the timer that would end the sound, but not the player's own word. */
const longest = 45_000;

/** A muted phone stays silent. */
export function startRingtone(): void {
  stopRingtone();
  const { createAudioPlayer, setAudioModeAsync } = require('expo-audio') as typeof import('expo-audio');
  const player = createAudioPlayer(require('@/assets/ringtone.mp3'));
  player.loop = true;
  ringtone = player;
  const begun = Date.now();
  player.addListener('playbackStatusUpdate', () => {
    if (ringtone !== player || Date.now() - begun <= longest) return;
    stopRingtone();
    stopVibration();
  });
  const play = () => {
    if (ringtone === player) player.play();
  };
  setAudioModeAsync({ playsInSilentMode: false }).then(play, play);
}

export function stopRingtone(): void {
  ringtone?.pause();
  ringtone?.remove();
  ringtone = undefined;
}

/** Waits and vibrates in turns, until it is stopped. */
export const startVibration = (pattern: [number, number]): void => Vibration.vibrate(pattern, true);

export const stopVibration = (): void => Vibration.cancel();
