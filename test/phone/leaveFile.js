const { mkdirSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');

/** Puts a file on the phone's disk, under the name that a package gives it, and tells its address. */
module.exports = function leaveFile(path, content = path) {
  const file = join(phoneDisk, path);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
  return `file://${file}`;
};
