import { control } from '@test/control';
import { flagsOff, setFlags } from '@test/flags';
import { openRoute } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { cleanup } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { abortAllRequests } from '@/core/requests/requests';
import { storage } from '@/core/storage';
import { ActionCreators } from '@/core/store/ActionCreators';
import { type RootState, rootReducer } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { _getValidTokens } from '@/modules/queueTokens/records/validTokens';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { isBusy, pass, texts } from './patient';
import type { Row } from './rows';
import { type BackEnd, wire } from './wire';

/** Longer than any poll takes to come round. */
const aMinute = 60_000;

function putState(state: RootState) {
  store.replaceReducer(() => state);
  store.replaceReducer(rootReducer);
}

async function signInFor(row: Row) {
  const account = await (row.isSignedOut ? control.newAccount(row.account) : signIn(row.account));
  if (!row.isSignedOut && !row.isFirstScreen) await verifyAndGetTokenDetailsBatched(_getValidTokens());
  return (await row.params?.(account)) as object | undefined;
}

async function asTimePasses<Outcome>(task: Promise<Outcome>) {
  let isOver = false;
  void Promise.allSettled([task]).then(() => (isOver = true));
  for (let time = 0; !isOver; time += 100) {
    if (time > aMinute) throw new Error('The sample never came.');
    await pass(100);
  }
  return task;
}

/** Makes an account with what the row needs, and gives the way to open the screen from that same state each time. */
export async function prepare(row: Row) {
  await leave();
  store.dispatch(ActionCreators.System.SystemReset());
  storage.clear();
  setFlags(defaultFlags);
  const given = await asTimePasses(signInFor(row));
  const params = row.formType ? { ...given, formType: row.formType } : given;
  const state = store.getState();

  return async (backEnd: BackEnd, flags: 'on' | 'off' = 'on') => {
    await leave();
    putState(state);
    storage.clear();
    setFlags(flags === 'on' ? defaultFlags : flagsOff);
    wire.backEnd = backEnd;
    if (backEnd === 'spare') await control.post('/spare');
    wire.asked.clear();
    openRoute(row.route, params && JSON.parse(JSON.stringify(params)));
  };
}

export async function leave() {
  cleanup();
  abortAllRequests();
  wire.open.clear();
  wire.backEnd = 'well';
  await control.delete('/spare');
  // What has been put off must not fall into the next visit.
  await pass(15_000);
}

export const isOpen = ({ route }: Row) => navigationRef.getRootState()?.routes.some(({ name }) => name === route);

/** Looks at the screen until it is as wanted or the time is up, and gives every text that was seen meanwhile. */
export async function watch(isDone: () => boolean, limit = aMinute) {
  const seen = new Set<string>();
  for (let time = 0, step = 0; time < limit && (time < 4000 || !isDone()); time += step) {
    // Screens ask after short pauses of their own, one after the other.
    step = Math.min(Math.max(time / 2, 250), 5000);
    await pass(step);
    for (const text of texts()) seen.add(text);
  }
  return [...seen];
}

/** Whether the screen waits for nothing. On a dead line the app tries for what it always asks for all the time. */
export const isCalm = ({ whyLoading }: Row) =>
  [...wire.open].every(({ request }) => wire.always.has(request)) && (Boolean(whyLoading) || !isBusy());
