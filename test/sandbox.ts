import { createControlClient, type RequestControl } from '../sandbox/controlClient';

declare global {
  /** Sends a request to the sandbox of this test file. The test environment sets this function. */
  var sendControlRequest: RequestControl;
}

/**
 * Controls the sandbox of this test file. It can simulate what doctors, pharmacies and others do:
 * `sandbox.post('/orders/…/status', { status })`.
 */
export const sandbox = createControlClient((...request) => globalThis.sendControlRequest(...request));
