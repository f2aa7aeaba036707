import { Asset } from 'expo-asset';

let ringtone: HTMLAudioElement | undefined;
let shaking: ReturnType<typeof setInterval> | undefined;

/** A browser stays silent until somebody has touched the page. */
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

/** Waits and vibrates in turns, until it is stopped. */
export function startVibration([wait, length]: [number, number]): void {
  stopVibration();
  const round = () => navigator.vibrate?.([0, wait, length]);
  round();
  shaking = setInterval(round, wait + length);
}

export function stopVibration(): void {
  if (shaking === undefined) return;
  clearInterval(shaking);
  shaking = undefined;
  navigator.vibrate?.(0);
}
