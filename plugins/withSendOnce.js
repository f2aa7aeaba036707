const { cpSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod, withMainApplication } = require('expo/config-plugins');

const start = 'loadReactNative(this)';

/** Android's network layer never repeats a write by itself. */
module.exports = (config) => {
  const withClass = withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      cpSync(
        join(projectRoot, 'plugins/SendOnce.java'),
        join(platformProjectRoot, 'app/src/main/java/tessaline/SendOnce.java'),
      );
      return mod;
    },
  ]);
  return withMainApplication(withClass, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(start)) throw new Error('MainApplication has no place for SendOnce.');
    mod.modResults.contents = contents.replace(start, `${start}\n    tessaline.SendOnce.install()`);
    return mod;
  });
};
