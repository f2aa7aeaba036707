const keepAwakeTag = 'call';

/**
 * Keeps the screen on during a call, or lets it turn off again. Ignores errors, because phones in power-saving mode and
 * background tabs can reject the request.
 */
export function setKeepScreenOn(isOn: boolean): void {
  const { activateKeepAwakeAsync, deactivateKeepAwake } =
    require('expo-keep-awake') as typeof import('expo-keep-awake');
  const request = isOn ? activateKeepAwakeAsync(keepAwakeTag) : deactivateKeepAwake(keepAwakeTag);
  request.catch(() => {});
}
