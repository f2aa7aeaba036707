import { createControlClient, type RequestControl } from '../sandbox/controlClient';

declare global {
  /** Sends a request to the sandbox of this test file. The test environment sets this function. */
  var sendControlRequest: RequestControl;
}

/** Acts as the doctor, the pharmacy and so on in the sandbox of this test file: `sandbox.post('/version', { … })`. */
export const sandbox = createControlClient((...request) => globalThis.sendControlRequest(...request));
