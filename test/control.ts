import { type AskSandbox, controlClient } from '../sandbox/controlClient';

declare global {
  /** Set by the test environment. */
  var askSandbox: AskSandbox;
}

/** Plays the other side in the sandbox of this test file. */
export const control = controlClient((...call) => globalThis.askSandbox(...call));
