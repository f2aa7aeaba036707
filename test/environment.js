const JsdomEnvironment = require('jest-environment-jsdom').default;
const startSandbox = require('./startSandbox');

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
    this.sandbox = await startSandbox(this.global);
  }

  async teardown() {
    await this.sandbox?.stop();
    await super.teardown();
  }
};
