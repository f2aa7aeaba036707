import type { UpdateCallbacks, UpdateState } from './updates.types';

/** A browser loads the newest app by itself, so there is never anything to update. */
export const useUpdateState = (): UpdateState | undefined => undefined;

export const updateChannel = '';

/** Looks for a newer app. */
export function RemoteUpdaterCheck(_accountId: string, callbacks: Partial<UpdateCallbacks>): void {
  callbacks.none?.();
  callbacks.finally?.();
}

/** Takes over a newer app if there is one: at once when forced, else at the next start. */
export const RemoteUpdaterSync = (_force: boolean, _accountId?: string) => Promise.resolve();

/** While it is disallowed, no update restarts the app. */
export const RemoteUpdaterRestartLock = { disallow() {}, allow() {} };
