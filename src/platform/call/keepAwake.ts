const keepAwakeTag = 'call';

/** Phones can reject this in power-saving mode, and browsers in a background tab. Such an error is ignored. */
export function setKeepScreenOn(isOn: boolean): void {
  const { activateKeepAwakeAsync, deactivateKeepAwake } =
    require('expo-keep-awake') as typeof import('expo-keep-awake');
  const request = isOn ? activateKeepAwakeAsync(keepAwakeTag) : deactivateKeepAwake(keepAwakeTag);
  request.catch(() => {});
}
