import { Socket } from 'socket.io-client';

import { Connection } from '@/core/slices/connection';
import { store } from '@/core/store/store';

import { FakeXMLHttpRequest, fakeNetwork } from './fakeNetwork';
import { closeScreen, isIdle, isScreenOpen, type OpenScreen, prepareScreen, watchScreenUntil } from './openCase';
import {
  advanceTime,
  getVisibleTexts,
  isSpinnerVisible,
  leaveAppFor,
  pressRetry,
  pullToRefresh,
} from './screenActions';
import { type ScreenCase, screenCases } from './screenCases';

jest.mock('@/platform/pdf/PdfView', () => require('./mocks'));
jest.mock('@/platform/map/MapView', () => require('./mocks'));

const errorPattern =
  /(could ?n.t|can.?n?.t) (be )?(load|refresh|fetch|show|get)|unable|fail|error|wrong|problem|timed out|connection|try again|retry|reload/i;
const emptyPattern = /^(no|none|nothing)\b|there (is|are) no|nothing here|don.t have any|appear here|is empty/i;
const loadingOrClosePattern = /loading|fetching|please wait|^(-+|ok|okay|close|back|go back|cancel)$/i;

/** In milliseconds. By this time, each request without a response has timed out. */
const requestTimeout = 12_000;
/** In milliseconds. When the patient returns to the app after this time, it refreshes all data. */
const maxDataAge = 35_000;
/** In milliseconds. An error message has to appear within this time after the request has failed. */
const errorMessageDelay = 15_000;
const maxRetryPresses = 4;
const maxRequestsPerMinute = 3;
const oneWeek = 7 * 24 * 3600_000;
/** Wednesday, 10:05 in the Philippines. */
const firstTestTime = Date.parse('2025-01-01T02:05:00Z');

/**
 * Tests one screen with working and failing back ends. If the back end fails, the screen must not show a wrong text
 * such as "No appointments".
 */
class ScreenTest {
  /** The keys are sentences that describe the faults. The values list the affected texts or requests. */
  readonly faults: Record<string, true | string[]> = {};

  private readonly screenCase: ScreenCase;
  private readonly openScreen: OpenScreen;
  private contentTexts: string[] = [];
  /** The requests for this screen, without those that the app sends on every screen. */
  private contentRequests: string[] = [];

  constructor(screenCase: ScreenCase, openScreen: OpenScreen) {
    this.screenCase = screenCase;
    this.openScreen = openScreen;
  }

  async run() {
    await this.testWithoutFlags();
    await this.testWorkingBackEnd();
    if (this.contentRequests.length) {
      await this.testFailedRefresh();
      await this.testMinimalResponses();
    }
    const textsWhileFailing = await this.testOutage('failing');
    const worksWithoutBackEnd =
      !this.contentRequests.length && this.isComplete() && !this.getNonContentTexts(textsWhileFailing).length;
    if (worksWithoutBackEnd) return;
    await this.testRecovery('failing');
    await this.testOutage('silent');
    await this.testRecovery('silent');
    if (!this.screenCase.whyNoRetry) await this.testSingleFailures();
    await this.testRequestsWhileOffline();
    await this.testSlowResponses();
  }

  private async testWithoutFlags() {
    await this.openScreen('working', { flags: 'off' });
    await this.watchUntilIdle();
    this.reportIf(this.isLoading(), 'With all feature flags off, the screen never stops loading');
  }

  private async testWorkingBackEnd() {
    await this.openScreen('working');
    await this.watchUntilIdle();
    this.contentTexts = getVisibleTexts();
    this.reportIf(!isScreenOpen(this.screenCase), 'With a working back end, the screen closes automatically');
    this.reportIf(this.isLoading(), 'With a working back end, the screen never stops loading');
    const { sentRequests, backgroundRequests } = fakeNetwork;
    this.contentRequests = [...sentRequests].filter((request) => !backgroundRequests.has(request));
  }

  /** If a refresh fails, the screen must keep its content. */
  private async testFailedRefresh() {
    const { freshOnlyTexts } = this.screenCase;
    fakeNetwork.backEndBehaviour = 'failing';
    pullToRefresh();
    await leaveAppFor(maxDataAge);
    await this.watchUntilIdle();
    const removedTexts = this.getMissingTexts().filter((text) => !freshOnlyTexts?.test(text));
    this.reportTexts(removedTexts, 'After a failed refresh, these texts are missing');

    fakeNetwork.backEndBehaviour = 'working';
    const hasRecovered = () => this.isComplete() && !this.hasError(getVisibleTexts());
    await watchScreenUntil(hasRecovered);
    this.reportIf(!hasRecovered(), 'After a failed refresh, the screen does not recover when the back end works again');
  }

  /** Without the optional fields of responses, the screen must still show all texts that don't need these fields. */
  private async testMinimalResponses() {
    const { optionalTexts } = this.screenCase;
    await this.openScreen('minimal');
    const seenTexts = await this.watchUntilIdle();
    const wrongTexts = this.getNonContentTexts(seenTexts).filter(
      (text) => errorPattern.test(text) || emptyPattern.test(text),
    );
    this.reportTexts(wrongTexts, 'With only the required fields, the screen says that it failed or is empty');
    const missingTexts = this.getMissingTexts().filter((text) => !optionalTexts?.test(text));
    this.reportTexts(missingTexts, 'With only the required fields, these texts are missing');
    this.reportIf(!isScreenOpen(this.screenCase), 'With only the required fields, the screen closes');
    this.reportIf(this.isLoading(), 'With only the required fields, the screen never stops loading');
  }

  /** Without the back end, the screen must show content or an error. Returns all seen texts. */
  private async testOutage(behaviour: 'failing' | 'silent') {
    await this.openScreen(behaviour);
    const firstTimeoutTime = Date.now() + (behaviour === 'silent' ? requestTimeout : 0);
    const seenTexts = await watchScreenUntil(() => Date.now() >= firstTimeoutTime && isIdle(this.screenCase));
    this.reportTexts(this.getWrongTexts(seenTexts), `With a ${behaviour} back end, these texts are wrong`);
    this.reportIf(this.isLoading(), `With a ${behaviour} back end, the screen never stops loading`);
    const hasShownError = this.hasError(seenTexts) || (await this.waitForLateError());
    if (!hasShownError && !this.screenCase.whyNoError) {
      this.reportTexts(
        this.getMissingTexts(),
        `With a ${behaviour} back end, these texts are missing without an error`,
      );
    }
    return seenTexts;
  }

  private async waitForLateError() {
    if (!this.getMissingTexts().length) return false;
    const isErrorVisible = () => this.hasError(getVisibleTexts());
    return this.hasError(await watchScreenUntil(isErrorVisible, { timeout: errorMessageDelay }));
  }

  /** When the back end works again, a press on the retry button or a pull to refresh must load the missing content. */
  private async testRecovery(previousBehaviour: 'failing' | 'silent') {
    // A screen is also allowed to show the error and close. The patient can then open it again.
    if (!isScreenOpen(this.screenCase) || this.screenCase.whyNoRetry) return;

    fakeNetwork.backEndBehaviour = 'working';
    for (let pressCount = 0; pressCount < maxRetryPresses; pressCount++) {
      if (this.isComplete() || !pressRetry()) break;
      await this.watchUntilComplete({ timeout: 4000 });
    }
    if (!this.isComplete()) {
      pullToRefresh();
      await this.watchUntilComplete();
    }
    this.reportTexts(
      this.getMissingTexts(),
      `After a ${previousBehaviour} back end works again, a retry does not bring these texts`,
    );
  }

  /** If one request fails for a short time, the app must retry it automatically. */
  private async testSingleFailures() {
    for (const request of this.contentRequests) {
      await this.openScreen('working');
      fakeNetwork.failingRequest = { request, until: Date.now() + 3000 };
      await this.watchUntilComplete({ timeout: 20_000 });
      this.reportTexts(this.getMissingTexts(), `After ${request} failed for 3 seconds, these texts never appear`);
      this.reportIf(this.isLoading(), `After ${request} failed for 3 seconds, the screen never stops loading`);
    }
  }

  /** Without a connection, the app must retry less and less often. In the fifth minute, few requests may be left. */
  private async testRequestsWhileOffline() {
    await this.openScreen('silent');
    store.dispatch(Connection.updateStatus({ target: 'socketConnection', value: 'disconnected' }));
    for (let minute = 1; minute <= 5; minute++) {
      fakeNetwork.requestCounts.clear();
      // Advance the time in several steps, because React renders and starts the timers of the next retries only between
      // the steps.
      for (let seconds = 0; seconds < 60; seconds += 10) await advanceTime(10_000);
    }
    const frequentRequests = [...fakeNetwork.requestCounts]
      .filter(([, count]) => count > maxRequestsPerMinute)
      // Leave out the credential, which follows the method and the path.
      .map(([requestWithCredential]) => requestWithCredential.split(' ', 2).join(' '));
    this.reportTexts(
      frequentRequests,
      `After four minutes offline, the app still sends these requests more than ${maxRequestsPerMinute} times a minute`,
    );
  }

  private async testSlowResponses() {
    await this.openScreen('slow');
    const seenTexts = await this.watchUntilComplete();
    this.reportTexts(this.getWrongTexts(seenTexts), 'While slow responses are on their way, these texts are wrong');
    this.reportTexts(this.getMissingTexts(), 'After slow responses, these texts are missing');
    this.reportIf(this.isLoading(), 'After slow responses, the screen never stops loading');
  }

  private reportIf(hasFault: boolean, description: string) {
    if (hasFault) this.faults[description] = true;
  }

  private reportTexts(texts: string[], description: string) {
    if (texts.length) this.faults[description] = texts;
  }

  private watchUntilIdle = () => watchScreenUntil(() => isIdle(this.screenCase));

  private watchUntilComplete = (options?: { timeout: number }) => watchScreenUntil(this.isComplete, options);

  private isLoading = () => !this.screenCase.whyLoading && isSpinnerVisible();

  private isComplete = () => !this.getMissingTexts().length && !this.isLoading();

  private hasError = (texts: string[]) => this.getNonContentTexts(texts).some((text) => errorPattern.test(text));

  private getMissingTexts() {
    const { temporaryTexts } = this.screenCase;
    const visibleTexts = getVisibleTexts();
    return this.contentTexts.filter((text) => !visibleTexts.includes(text) && !temporaryTexts?.test(text));
  }

  private getNonContentTexts = (texts: string[]) => texts.filter((text) => !this.contentTexts.includes(text));

  /** Returns the texts that are neither content nor about loading or an error. */
  private getWrongTexts(texts: string[]) {
    const correctPatterns = [errorPattern, loadingOrClosePattern, this.screenCase.allowedTexts];
    return this.getNonContentTexts(texts).filter((text) => !correctPatterns.some((pattern) => pattern?.test(text)));
  }
}

/** Opens a screen that needs no data, to find out which requests the app sends on every screen. */
async function findBackgroundRequests() {
  const emptyScreen = { feature: '', name: '', route: 'Modal__OldVersion', isSignedOut: false };
  const openScreen = await prepareScreen(emptyScreen);
  await openScreen('working');
  await watchScreenUntil(() => isIdle(emptyScreen));
  return new Set(fakeNetwork.sentRequests);
}

/**
 * Moves the clock forward to the weekday and the hour of `firstTestTime`. If the clock went back, the app's saved times
 * would be in the future.
 */
function moveClockToNextWeek() {
  const weeks = Math.ceil((Date.now() - firstTestTime) / oneWeek);
  jest.setSystemTime(firstTestTime + weeks * oneWeek);
}

/**
 * Tests some of the screens (a shard). Each shard has its own test file, so that Jest can run the shards in parallel.
 */
export function testResilience({ shard, shardCount }: { shard: number; shardCount: number }) {
  const shardSize = Math.ceil(screenCases.length / shardCount);
  const casesOfShard = screenCases.slice((shard - 1) * shardSize, shard * shardSize);

  beforeAll(async () => {
    globalThis.XMLHttpRequest = FakeXMLHttpRequest as never;
    // The socket's heartbeat doesn't work with fake timers.
    jest.spyOn(Socket.prototype, 'connect').mockReturnThis();
    jest.spyOn(window, 'open').mockReturnValue({ closed: false, location: {} } as Window);
    jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
    fakeNetwork.backgroundRequests = await findBackgroundRequests();
  });
  afterAll(() => void jest.useRealTimers());

  it.each(casesOfShard.map((screenCase) => [screenCase.feature, screenCase.name, screenCase] as const))(
    '%s: the screen %s works with a slow, failing, silent or minimal back end',
    async (_feature, _name, screenCase) => {
      moveClockToNextWeek();
      // Mock `console.error` again for each test, because packages can replace it.
      const { mock: errorMock } = jest.spyOn(console, 'error').mockImplementation().mockClear();
      const screenTest = new ScreenTest(screenCase, await prepareScreen(screenCase));
      await screenTest.run();
      await closeScreen();
      const loggedErrors = errorMock.calls
        .map((messages) => messages.join(' ').slice(0, 300))
        // Ignore React's warnings about missing calls of `act`, because they only concern the tests.
        .filter((message) => !message.includes('act('));
      expect({ ...screenTest.faults, loggedErrors }).toEqual({ loggedErrors: [] });
    },
  );
}
