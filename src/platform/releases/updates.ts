import type { UpdateCallbacks, UpdateState } from './updates.types';

/** Always undefined, because a browser loads the newest version of the app on each visit. */
export const useUpdateState = (): UpdateState | undefined => undefined;

export const updateChannelName = '';

/** Always reports that there is no update, because a browser loads the newest version of the app on each visit. */
export function RemoteUpdaterCheck(_accountId: string, callbacks: Partial<UpdateCallbacks>): void {
  callbacks.none?.();
  callbacks.finally?.();
}

/** Does nothing. On a phone, this downloads an update. */
export const RemoteUpdaterSync = (_force: boolean, _accountId?: string) => Promise.resolve();

/** Does nothing. On a phone, this prevents restarts for updates. */
export const RemoteUpdaterRestartLock = { disallow() {}, allow() {} };
