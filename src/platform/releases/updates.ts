import type { UpdateCallbacks, UpdateState } from './updates.types';

/** Always undefined, because a browser loads the newest version of the app on each visit. */
export const useUpdateState = (): UpdateState | undefined => undefined;

export const updateChannelName = '';

/** Browsers load the newest version of the app on each visit, so there is never an update. */
export function RemoteUpdaterCheck(_accountId: string, callbacks: Partial<UpdateCallbacks>): void {
  callbacks.none?.();
  callbacks.finally?.();
}

/** Does nothing, because only the installed app downloads updates. */
export const RemoteUpdaterSync = (_force: boolean, _accountId?: string) => Promise.resolve();

/** Does nothing, because only the installed app restarts for updates. */
export const RemoteUpdaterRestartLock = { disallow() {}, allow() {} };
