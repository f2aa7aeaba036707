const SandboxEnvironment = require('../environment');

/** Hands the test its sandbox to call without a network, so that no answer depends on how busy the machine is. */
module.exports = class extends SandboxEnvironment {
  async setup() {
    await super.setup();
    const { findHost } = require('../../sandbox/hosts.ts');
    const { sandbox } = this;
    this.global.nearSandbox = {
      setClock: (instant) => sandbox.clock.set(instant),
      async answer(address, request) {
        const reply = await sandbox.host(findHost(address)).fetch(new Request(address, request));
        return { status: reply.status, headers: [...reply.headers], text: await reply.text() };
      },
    };
  }
};
