const { mkdtemp, rm } = require('node:fs/promises');
const { tmpdir } = require('node:os');
const { join } = require('node:path');
const NativeEnvironment = require('jest-expo/src/preset/nativeEnvironment');
const startSandbox = require('../startSandbox');

/** Gives each test file a phone's globals and a sandbox of its own. */
module.exports = class PhoneEnvironment extends NativeEnvironment {
  timers = new Set();

  constructor(config, context) {
    process.env.TZ = 'Asia/Manila';
    super(config, context);
    // No window closes here and takes the app's timers with it.
    for (const name of ['setTimeout', 'setInterval']) {
      const start = this.global[name];
      this.global[name] = (...given) => {
        const timer = start(...given);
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
    this.global.hostFetch = fetch;
    this.global.phoneDisk = await mkdtemp(join(tmpdir(), 'phone-'));
  }

  async teardown() {
    await this.sandbox?.stop();
    if (this.global.phoneDisk) await rm(this.global.phoneDisk, { recursive: true });
    for (const timer of this.timers) clearTimeout(timer);
    await super.teardown();
  }
};
