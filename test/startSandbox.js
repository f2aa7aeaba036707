const dns = require('node:dns');

// A browser finds any name under "localhost" on this machine; Node has to be told.
const lookup = dns.lookup;
dns.lookup = (name, ...rest) => lookup(name.endsWith('.localhost') ? '127.0.0.1' : name, ...rest);

/** Starts a sandbox for one test file, and tells that file's global object of it. */
module.exports = async function startSandbox(global) {
  const { Sandbox } = require('../sandbox/sandbox.ts');
  const { createSettings } = require('../sandbox/settings.ts');
  const { getDefaultFlags } = require('../sandbox/features/flags.ts');
  const sandbox = new Sandbox();
  await sandbox.start(0);
  // A test goes on right after an acceptance, maybe by a clock of its own.
  await sandbox.ask('DELETE', '/accounts/late');
  global.tessalineSettings = createSettings(sandbox);
  global.defaultFlags = getDefaultFlags(sandbox);
  global.askSandbox = (...call) => sandbox.ask(...call);
  return sandbox;
};
