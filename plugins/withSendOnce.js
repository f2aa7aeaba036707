const { cpSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod, withMainApplication } = require('expo/config-plugins');

/** The line of `MainApplication.kt` after which `SendOnce` is installed. */
const loadCall = 'loadReactNative(this)';

/** Prevents Android's network library from sending a request with a body twice. See `SendOnce.java`. */
module.exports = (config) => {
  const configWithClass = withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      const source = join(projectRoot, 'plugins/SendOnce.java');
      const target = join(platformProjectRoot, 'app/src/main/java/tessaline/SendOnce.java');
      cpSync(source, target);
      return mod;
    },
  ]);
  return withMainApplication(configWithClass, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(loadCall)) throw new Error('MainApplication has no place for SendOnce.');
    mod.modResults.contents = contents.replace(loadCall, `${loadCall}\n    tessaline.SendOnce.install()`);
    return mod;
  });
};
