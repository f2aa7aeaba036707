import type { UpdateCallbacks, UpdateState } from './updates.types';

/** Always undefined, because a browser loads the newest version of the app on each visit. */
export const useUpdateState = (): UpdateState | undefined => undefined;

export const updateChannel = '';

/** Checks for an update of the app and reports the result to the callbacks. */
export function RemoteUpdaterCheck(_accountId: string, callbacks: Partial<UpdateCallbacks>): void {
  callbacks.none?.();
  callbacks.finally?.();
}

/** Downloads an update if there is one. With `force`, the app restarts to use it. Otherwise the next start uses it. */
export const RemoteUpdaterSync = (_force: boolean, _accountId?: string) => Promise.resolve();

/** Prevents restarts for updates, from `disallow()` to `allow()`. */
export const RemoteUpdaterRestartLock = { disallow() {}, allow() {} };
