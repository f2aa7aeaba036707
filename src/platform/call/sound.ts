import { Asset } from 'expo-asset';

let ringtone: HTMLAudioElement | undefined;
let vibrationTimer: ReturnType<typeof setInterval> | undefined;

/** Stays silent if the user hasn't touched the page yet, because browsers block the sound until then. */
export function startRingtone(): void {
  stopRingtone();
  ringtone = new Audio(Asset.fromModule(require('@/assets/ringtone.mp3')).uri);
  ringtone.loop = true;
  ringtone.play()?.catch(() => {});
}

export function stopRingtone(): void {
  ringtone?.pause();
  ringtone = undefined;
}

/** Repeats a pause and a vibration until `stopVibration` is called. Both times are in milliseconds. */
export function startVibration([pauseTime, vibrationTime]: [number, number]): void {
  stopVibration();
  const vibrateOnce = () => navigator.vibrate?.([0, pauseTime, vibrationTime]);
  vibrateOnce();
  vibrationTimer = setInterval(vibrateOnce, pauseTime + vibrationTime);
}

export function stopVibration(): void {
  if (vibrationTimer === undefined) return;
  clearInterval(vibrationTimer);
  vibrationTimer = undefined;
  navigator.vibrate?.(0);
}
