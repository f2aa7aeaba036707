const keepAwakeTag = 'call';

/**
 * Keeps the screen on during a call, or lets it turn off again. Ignores errors: phones can reject the request in
 * power-saving mode, and browsers in a background tab.
 */
export function setKeepScreenOn(isOn: boolean): void {
  const { activateKeepAwakeAsync, deactivateKeepAwake } =
    require('expo-keep-awake') as typeof import('expo-keep-awake');
  const request = isOn ? activateKeepAwakeAsync(keepAwakeTag) : deactivateKeepAwake(keepAwakeTag);
  request.catch(() => {});
}
