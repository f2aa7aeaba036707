// Finds code that opens or closes a screen after an `await`, without checking that the screen is still focused. If a
// call comes in during the `await`, the navigation would close the call.
import { globSync } from 'node:fs';

import { type Problem, readCode, reportProblems } from './sources.ts';

const navigationCall =
  /\b(navigation|navigationRef)\.(navigate|push|replace|reset|goBack|pop\w*|dispatch)\(|\b(openTab|returnTo)\(/;

/**
 * Functions that make sure that the screen is focused: they check the focus, or they wait until the patient presses
 * something on the screen. If you write another such function, add it here.
 */
const focusCheck =
  /\b(waitUntilFocusedOrClosed|is\w*Focused|dispatchFromRoute|navigateWhenFocused|claim|requestClaim|claimRecord|fetchDoctorProfile|getConsent|await confirm)\(/;

type AsyncFunction = {
  indentation: number;
  /** True after an `await` and in promise callbacks, until the function checks that the screen is still focused. */
  mayHaveLostFocus: boolean;
};

function checkFile(file: string): Problem[] {
  const problems: Problem[] = [];
  /** The async functions and promise callbacks that contain the current line, innermost first. */
  const outerFunctions: AsyncFunction[] = [];

  for (const [index, line] of readCode(file).split('\n').entries()) {
    const indentation = line.search(/\S/);
    const isEmpty = indentation === -1;
    // A function has ended if this line isn't indented further than the first line of the function.
    while (!isEmpty && outerFunctions[0] && indentation <= outerFunctions[0].indentation) outerFunctions.shift();

    const hasFocusCheck = focusCheck.test(line);
    const [currentFunction] = outerFunctions;
    if (currentFunction && hasFocusCheck) currentFunction.mayHaveLostFocus = false;
    else if (currentFunction && /\bawait\b/.test(line)) currentFunction.mayHaveLostFocus = true;

    const startsCallback = /\.(then|catch|finally)\(/.test(line);
    const startsFunction = startsCallback || /\basync\b/.test(line);
    if (startsFunction) outerFunctions.unshift({ indentation, mayHaveLostFocus: startsCallback });

    // In `.then(() => navigation.goBack())`, the function that navigates is the callback that starts on this line.
    const [navigatingFunction] = outerFunctions;
    const mayCloseCall = navigatingFunction?.mayHaveLostFocus && navigationCall.test(line) && !hasFocusCheck;
    if (mayCloseCall) {
      const message =
        'This could close an incoming call. Before the navigation, wait for the focus: await waitUntilFocusedOrClosed(route)';
      problems.push({ file, line: index + 1, message });
    }
  }
  return problems;
}

const files = globSync('src/**/*.{ts,tsx}').filter((file) => !file.includes('.test.'));
reportProblems(files.sort().flatMap(checkFile));
