import { type AskSandbox, controlClient } from '../sandbox/controlClient';

declare global {
  /** Sends a request to the sandbox of this test file. The test environment sets this function. */
  var sendControlRequest: AskSandbox;
}

/** Acts as the doctor, the pharmacy and so on in the sandbox of this test file: `control.post('/version', { … })`. */
export const control = controlClient((...request) => globalThis.sendControlRequest(...request));
