const SandboxEnvironment = require('../environment');

/** Lets the tests also send requests to their sandbox without the network, whose speed would affect the responses. */
module.exports = class extends SandboxEnvironment {
  async setup() {
    await super.setup();
    const { findHost } = require('../../sandbox/hosts.ts');
    const { sandbox } = this;
    this.global.localSandbox = {
      setClock: (instant) => sandbox.clock.set(instant),
      async sendRequest(url, options) {
        const response = await sandbox.host(findHost(url)).fetch(new Request(url, options));
        return { status: response.status, headers: [...response.headers], text: await response.text() };
      },
    };
  }
};
