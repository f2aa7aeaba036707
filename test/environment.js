const dns = require('node:dns');
const JsdomEnvironment = require('jest-environment-jsdom').default;

// A browser finds any name under "localhost" on this machine; Node has to be told.
const lookup = dns.lookup;
dns.lookup = (name, ...rest) => lookup(name.endsWith('.localhost') ? 'localhost' : name, ...rest);

/** Gives each test file a browser window and a sandbox of its own. */
module.exports = class SandboxEnvironment extends JsdomEnvironment {
  async setup() {
    await super.setup();
    const { Sandbox } = require('../sandbox/sandbox.ts');
    const { settingsFor } = require('../sandbox/settings.ts');
    this.sandbox = new Sandbox();
    await this.sandbox.start(0);
    this.global.tessalineSettings = settingsFor(this.sandbox);
  }

  async teardown() {
    await this.sandbox?.stop();
    await super.teardown();
  }
};
