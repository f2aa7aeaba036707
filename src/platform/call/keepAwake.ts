const tag = 'call';

/** A phone that saves power, or a page in the background, may refuse. */
export function setKeepScreenOn(isOn: boolean): void {
  const { activateKeepAwakeAsync, deactivateKeepAwake } =
    require('expo-keep-awake') as typeof import('expo-keep-awake');
  (isOn ? activateKeepAwakeAsync(tag) : deactivateKeepAwake(tag)).catch(() => {});
}
