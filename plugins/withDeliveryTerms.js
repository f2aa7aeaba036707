const { cpSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/** On Android the PDF viewer reads the delivery partner's terms from the native assets. */
module.exports = (config) =>
  withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      const folder = 'assets/medicinedelivery';
      cpSync(join(projectRoot, 'src', folder), join(platformProjectRoot, 'app/src/main', folder), { recursive: true });
      return mod;
    },
  ]);
