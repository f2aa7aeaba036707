import { flagsOff, setFlags } from '@test/flags';
import { openRoute } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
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

import { type BackEndBehaviour, fakeNetwork } from './fakeNetwork';
import { advanceTime, getVisibleTexts, isSpinnerVisible } from './screenActions';
import type { ScreenCase } from './screenCases';

export type OpenScreen = (backEndBehaviour: BackEndBehaviour, options?: { flags?: 'on' | 'off' }) => Promise<void>;

/** The time limit for loading a screen or its sample data. Must be longer than all polling intervals of the app. */
const oneMinute = 60_000;

/** The tests watch each screen for at least this time, because some requests start later than the screen. */
const minWatchTime = 4000;

function restoreState(state: RootState) {
  store.replaceReducer(() => state);
  store.replaceReducer(rootReducer);
}

/**
 * Creates an account with the sample data that the screen needs, and signs in unless the screen is for signed-out
 * patients. Returns the route's params.
 */
async function createAccountAndParams(screenCase: ScreenCase) {
  const { isSignedOut, opensWithoutRecords, account: accountDetails, params: createParams, formType } = screenCase;
  const account = await (isSignedOut ? sandbox.createAccount(accountDetails) : signIn(accountDetails));
  // Load the patient records, which some `createParams` functions need.
  if (!isSignedOut && !opensWithoutRecords) await verifyAndGetTokenDetailsBatched(_getValidTokens());
  const sampleParams = (await createParams?.(account)) as object | undefined;
  return formType ? { ...sampleParams, formType } : sampleParams;
}

async function advanceTimeUntilDone<Result>(task: Promise<Result>) {
  let isTaskDone = false;
  // `allSettled` never rejects. If the task fails, `return task` passes the error to the caller.
  void Promise.allSettled([task]).then(() => {
    isTaskDone = true;
  });
  for (let elapsedTime = 0; !isTaskDone; elapsedTime += 100) {
    if (elapsedTime > oneMinute)
      throw new Error('The sample data of this screen could not be created within a minute.');
    await advanceTime(100);
  }
  return task;
}

/** Creates the screen's sample data. Returns a function that opens the screen, each time with the same stored state. */
export async function prepareScreen(screenCase: ScreenCase): Promise<OpenScreen> {
  await closeScreen();
  store.dispatch(ActionCreators.System.SystemReset());
  storage.clear();
  setFlags(defaultFlags);
  const params = await advanceTimeUntilDone(createAccountAndParams(screenCase));
  const initialState = store.getState();

  return async (backEndBehaviour, { flags = 'on' } = {}) => {
    await closeScreen();
    restoreState(initialState);
    storage.clear();
    setFlags(flags === 'on' ? defaultFlags : flagsOff);
    fakeNetwork.backEndBehaviour = backEndBehaviour;
    // From now on, the sandbox omits all optional fields of its responses. `closeScreen` ends this.
    if (backEndBehaviour === 'minimal') await sandbox.omitOptionalFields();
    fakeNetwork.sentRequests.clear();
    // Copy the params, so that a screen can't change the params of the next one.
    const copiedParams = params && JSON.parse(JSON.stringify(params));
    openRoute(screenCase.route, copiedParams);
  };
}

export async function closeScreen() {
  cleanup();
  abortAllRequests();
  fakeNetwork.pendingRequests.clear();
  fakeNetwork.backEndBehaviour = 'working';
  await sandbox.restoreOptionalFields();
  // Run pending timers now, so that they don't affect the next screen.
  await advanceTime(15_000);
}

export const isScreenOpen = ({ route }: ScreenCase) =>
  navigationRef.getRootState()?.routes.some(({ name }) => name === route);

/**
 * Advances the time until `isDone` returns true, but at least by `minWatchTime` and at most until the timeout. Returns
 * all texts that were visible during this time.
 */
export async function watchScreenUntil(isDone: () => boolean, { timeout = oneMinute } = {}) {
  const seenTexts = new Set<string>();
  let elapsedTime = 0;
  const mustContinue = () => elapsedTime < minWatchTime || !isDone();
  while (elapsedTime < timeout && mustContinue()) {
    // Start with short steps, because screens send several requests with short delays.
    const step = Math.min(Math.max(elapsedTime / 2, 250), 5000);
    await advanceTime(step);
    for (const text of getVisibleTexts()) seenTexts.add(text);
    elapsedTime += step;
  }
  return [...seenTexts];
}

/** Whether the screen has finished loading. Ignores the spinner of a screen that never stops loading. */
export function isIdle({ whyLoading }: ScreenCase) {
  const { pendingRequests, backgroundRequests } = fakeNetwork;
  const isWaitingForResponse = [...pendingRequests].some(({ request }) => !backgroundRequests.has(request));
  return !isWaitingForResponse && (Boolean(whyLoading) || !isSpinnerVisible());
}
