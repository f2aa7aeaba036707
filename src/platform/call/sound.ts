import { Asset } from 'expo-asset';

let ringtonePlayer: HTMLAudioElement | undefined;
let vibrationTimer: ReturnType<typeof setInterval> | undefined;

/** Plays the ringtone until `stopRingtone` is called. Browsers block the sound until the user has touched the page. */
export function startRingtone(): void {
  stopRingtone();
  ringtonePlayer = new Audio(Asset.fromModule(require('@/assets/ringtone.mp3')).uri);
  ringtonePlayer.loop = true;
  ringtonePlayer.play()?.catch(() => {});
}

export function stopRingtone(): void {
  ringtonePlayer?.pause();
  ringtonePlayer = undefined;
}

/** Repeats a pause and a vibration until `stopVibration` is called. Both times are in milliseconds. */
export function startVibration([pauseTime, vibrationTime]: [number, number]): void {
  stopVibration();
  // A browser's pattern starts with a vibration, not with a pause. So the first vibration lasts 0 milliseconds.
  const vibrationPattern = [0, pauseTime, vibrationTime];
  const vibrateOnce = () => navigator.vibrate?.(vibrationPattern);
  vibrateOnce();
  vibrationTimer = setInterval(vibrateOnce, pauseTime + vibrationTime);
}

export function stopVibration(): void {
  if (vibrationTimer === undefined) return;
  clearInterval(vibrationTimer);
  vibrationTimer = undefined;
  navigator.vibrate?.(0);
}
