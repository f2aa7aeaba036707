const { mkdtemp, rm } = require('node:fs/promises');
const { tmpdir } = require('node:os');
const { join } = require('node:path');
const NativeEnvironment = require('jest-expo/src/preset/nativeEnvironment');
const startSandbox = require('../startSandbox');

/** Gives each test file the global objects of a phone, its own sandbox, and an empty folder for the phone's files. */
module.exports = class PhoneEnvironment extends NativeEnvironment {
  timers = new Set();

  constructor(config, context) {
    process.env.TZ = 'Asia/Manila';
    super(config, context);
    // Collect the timers, to clear them at the end. Otherwise they would keep the test process running.
    for (const name of ['setTimeout', 'setInterval']) {
      const startTimer = this.global[name];
      this.global[name] = (...timerArguments) => {
        const timer = startTimer(...timerArguments);
        this.timers.add(timer);
        return timer;
      };
    }
  }

  async setup() {
    await super.setup();
    this.sandbox = await startSandbox(this.global);
    for (const [name, value] of Object.entries(this.global.tessalineSettings)) {
      this.global.process.env[`EXPO_PUBLIC_${name}`] = value;
    }
    this.global.nodeFetch = fetch;
    this.global.phoneStoragePath = await mkdtemp(join(tmpdir(), 'phone-'));
  }

  async teardown() {
    await this.sandbox?.stop();
    if (this.global.phoneStoragePath) await rm(this.global.phoneStoragePath, { recursive: true });
    for (const timer of this.timers) clearTimeout(timer);
    await super.teardown();
  }
};
