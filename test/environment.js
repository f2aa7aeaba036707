const JsdomEnvironment = require('jest-environment-jsdom').default;
const startSandbox = require('./startSandbox');

/** Gives each test file its own browser window and its own sandbox, in the time zone of the Jest project. */
module.exports = class SandboxEnvironment extends JsdomEnvironment {
  constructor(config, context) {
    // Setting the time zone inside a test has no effect, because tests only get a copy of `process.env`.
    process.env.TZ = config.projectConfig.testEnvironmentOptions.timeZone;
    super(config, context);
    // The app handles failed requests itself, so jsdom must not print them.
    const { virtualConsole } = this.dom;
    virtualConsole.removeAllListeners('jsdomError');
    virtualConsole.on('jsdomError', (error) => {
      if (error.type !== 'XMLHttpRequest') context.console.error(error);
    });
  }

  async setup() {
    await super.setup();
    this.sandbox = await startSandbox(this.global);
  }

  async teardown() {
    await this.sandbox?.stop();
    await super.teardown();
  }
};
