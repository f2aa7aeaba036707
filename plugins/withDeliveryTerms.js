const { cpSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/**
 * Copies the terms of the delivery partner to Android's native assets, because the PDF view can only read them there.
 */
module.exports = (config) =>
  withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      const termsFolder = 'assets/medicinedelivery';
      const source = join(projectRoot, 'src', termsFolder);
      const target = join(platformProjectRoot, 'app/src/main', termsFolder);
      cpSync(source, target, { recursive: true });
      return mod;
    },
  ]);
