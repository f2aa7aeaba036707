/*
 * Starts the empty app, the app without saved state and the app with it, and reports the last two
 * as multiples of the first. Dividing by the empty app's time makes the results depend less on the
 * speed of the machine.
 */
import { type MeasureContext, measureShortestDurations, measureStart, type Result } from '../measure.ts';

/** Measures how long the app takes to show its first screen, compared with an empty app. */
export async function measure(context: MeasureContext): Promise<Result[]> {
  const { browser, appSandbox, emptyAppSandbox, savedState } = context;
  const durations = await measureShortestDurations({
    emptyApp: () => measureStart({ browser, sandbox: emptyAppSandbox, text: 'An empty app' }),
    signedOut: () => measureStart({ browser, sandbox: appSandbox, text: 'Enter your mobile number' }),
    signedIn: () => measureStart({ browser, sandbox: appSandbox, text: 'Request Accepted', savedState }),
  });
  // For example, 1,000 ms signed out and 600 ms for the empty app give 1.67, which is over the
  // budget but below the threshold.
  return [
    {
      description: 'Start signed out, compared with an empty app',
      value: durations.signedOut / durations.emptyApp,
      budget: 1.5,
      failureThreshold: 1.8,
      unit: 'times',
    },
    {
      description: 'Start with much saved data, compared with an empty app',
      value: durations.signedIn / durations.emptyApp,
      budget: 1.5,
      failureThreshold: 2,
      unit: 'times',
    },
  ];
}
