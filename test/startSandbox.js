const dns = require('node:dns');

// Browsers resolve all names that end in "localhost" to this machine. Node doesn't, so replace its function that
// resolves names.
const { lookup } = dns;
dns.lookup = (hostname, ...otherArguments) =>
  lookup(hostname.endsWith('.localhost') ? '127.0.0.1' : hostname, ...otherArguments);

/**
 * Starts a sandbox for one test file. Stores the app's settings and the other values that tests need in `testGlobal`.
 */
module.exports = async function startSandbox(testGlobal) {
  const { Sandbox } = require('../sandbox/sandbox.ts');
  const { createSettings } = require('../sandbox/settings.ts');
  const { getDefaultFlags } = require('../sandbox/features/flags.ts');
  const sandbox = new Sandbox();
  await sandbox.start();
  // By default, a patient record arrives some time after the clinic has accepted a new patient. Tests need the record
  // at once.
  await sandbox.sendControlRequest('DELETE', '/accounts/late');
  testGlobal.tessalineSettings = createSettings(sandbox);
  testGlobal.defaultFlags = getDefaultFlags(sandbox);
  testGlobal.sendControlRequest = (...request) => sandbox.sendControlRequest(...request);
  return sandbox;
};
