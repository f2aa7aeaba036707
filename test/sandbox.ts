import { createControlClient, type RequestControl } from '../sandbox/controlClient';

declare global {
  /** Sends a request to the sandbox of this test file. The test environment sets this variable. */
  var sendControlRequest: RequestControl;
}

/** Controls the simulated back end: `sandbox.post('/orders/…/status', { status })`. */
export const sandbox = createControlClient((...request) => globalThis.sendControlRequest(...request));
