// Checks types, style and tests of the named folders or files alone: npm run check -- src/modules/accounts
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { relative } from 'node:path';

const paths = process.argv.slice(2).map((path) => relative('.', path));
const missing = paths.find((path) => !existsSync(path));
if (!paths.length || missing !== undefined) {
  console.error(missing ? `There is no "${missing}".` : 'Name a folder: npm run check -- src/modules/accounts');
  process.exit(1);
}

const passes = (command: string, ...words: string[]) => spawnSync(command, words, { stdio: 'inherit' }).status === 0;

/** The compiler always reads everything; faults in other folders are only counted. */
function hasSoundTypes(): boolean {
  const projects = ['tsconfig.json', 'tsconfig.native.json', 'tsconfig.node.json'];
  const faults = new Set(projects.flatMap(faultsOf));
  const isOwn = (fault: string) => !/^\S+\(\d+,\d+\)/.test(fault) || paths.some((path) => fault.startsWith(path));
  const own = [...faults].filter(isOwn);
  for (const fault of own) console.log(fault);
  if (faults.size > own.length) console.log(`Faults of types in other folders: ${faults.size - own.length}`);
  return !own.length;
}

function faultsOf(project: string): string[] {
  const { stdout, error } = spawnSync('tsc', ['--noEmit', '--pretty', 'false', '-p', project], { encoding: 'utf8' });
  if (error) throw error;
  return stdout.split(/\n(?! )/).filter(Boolean);
}

const results = {
  types: hasSoundTypes(),
  style: passes('biome', 'check', ...paths),
  tests: passes('jest', '--maxWorkers=2', '--passWithNoTests', ...paths),
};
const failed = Object.entries(results).flatMap(([name, isWell]) => (isWell ? [] : [name]));
console.log(failed.length ? `FAILED: ${failed.join(', ')}` : 'Types, style and tests are well.');
process.exit(failed.length ? 1 : 0);
