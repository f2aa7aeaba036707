// Finds what opens or closes a screen after a wait without looking first: a call may lie over it by then.
import { globSync } from 'node:fs';

import { codeOf, report } from './sources.ts';

const goesOn =
  /\b(navigation|navigationRef)\.(navigate|push|replace|reset|goBack|pop\w*|dispatch)\(|\b(openTab|returnTo)\(/;

/**
 * What looks whether the screen is in front, or ends with a press of the patient's on it. A function of which that is
 * true as a whole is named here, too.
 */
const looks = /\b(waitForFocus|isRouteFocused|isFocused|dispatchFrom|claim|findProfile|getConsent|await ask)\(/;

function faultsOf(from: string) {
  const faults: (readonly [{ from: string; line: number }, string])[] = [];
  /** The functions around a line that may wait, the innermost first. */
  const around: { depth: number; hasWaited: boolean }[] = [];
  for (const [index, line] of codeOf(from).split('\n').entries()) {
    // The formatter indents what belongs to a function further than its first line.
    const depth = line.search(/\S/);
    while (depth >= 0 && around[0] && depth <= around[0].depth) around.shift();

    if (around[0] && looks.test(line)) around[0].hasWaited = false;
    else if (around[0] && /\bawait\b/.test(line)) around[0].hasWaited = true;
    const isAnswer = /\.(then|catch|finally)\(/.test(line);
    if (isAnswer || /\basync\b/.test(line)) around.unshift({ depth, hasWaited: isAnswer });

    if (around[0]?.hasWaited && goesOn.test(line) && !looks.test(line))
      faults.push([{ from, line: index + 1 }, 'A call may lie over this screen by now: await waitForFocus first.']);
  }
  return faults;
}

const files = globSync('src/**/*.{ts,tsx}').filter((file) => !file.includes('.test.'));
report(files.sort().flatMap(faultsOf));
