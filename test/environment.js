const dns = require('node:dns');
const JsdomEnvironment = require('jest-environment-jsdom').default;

// A browser finds any name under "localhost" on this machine; Node has to be told.
const lookup = dns.lookup;
dns.lookup = (name, ...rest) => lookup(name.endsWith('.localhost') ? '127.0.0.1' : name, ...rest);

/** Gives each test file a browser window and a sandbox of its own, in the time zone of its project. */
module.exports = class SandboxEnvironment extends JsdomEnvironment {
  constructor(config, context) {
    // Has to be set out here: inside a test, process.env is only a copy.
    process.env.TZ = config.projectConfig.testEnvironmentOptions.timeZone;
    super(config, context);
    // A request that fails is the app's matter; jsdom would print each one.
    const { virtualConsole } = this.dom;
    virtualConsole.removeAllListeners('jsdomError');
    virtualConsole.on('jsdomError', (failure) => {
      if (failure.type !== 'XMLHttpRequest') context.console.error(failure);
    });
  }

  async setup() {
    await super.setup();
    const { Sandbox } = require('../sandbox/sandbox.ts');
    const { settingsFor } = require('../sandbox/settings.ts');
    this.sandbox = new Sandbox();
    await this.sandbox.start(0);
    this.global.tessalineSettings = settingsFor(this.sandbox);
    this.global.askSandbox = (...call) => this.sandbox.ask(...call);
  }

  async teardown() {
    await this.sandbox?.stop();
    await super.teardown();
  }
};
