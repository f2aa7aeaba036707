// Runs all tests. A file that fails runs once more, alone; if it passes then, it is named as unsteady.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';

type FileResult = { name: string; status: string; assertionResults: { status: string }[] };

/** More failing files than these are no matter of a busy machine. */
const mostRepeated = 10;

const first = runJest(process.argv.slice(2));
const doubtful = failedFiles(first);
const repeated = doubtful.length <= mostRepeated ? doubtful : [];
const results = [
  ...first.filter(({ name }) => !repeated.includes(name)),
  ...repeated.flatMap((file) => runJest(['--runInBand', '--runTestsByPath', file])),
];
const failed = failedFiles(results);

const count = (status: string) =>
  results.flatMap((file) => file.assertionResults).filter((test) => test.status === status).length;
console.log(`All tests: ${count('failed')} failed, ${count('passed')} passed`);
for (const file of doubtful) console.log(`${failed.includes(file) ? 'Failed' : 'Unsteady'}: ${relative('', file)}`);
process.exit(failed.length ? 1 : 0);

function runJest(options: string[]): FileResult[] {
  const folder = mkdtempSync(join(tmpdir(), 'tessaline-tests-'));
  const report = join(folder, 'report.json');
  const env = { ...process.env, ALL_TESTS: 'yes' };
  spawnSync('jest', ['--json', `--outputFile=${report}`, ...options], { stdio: 'inherit', env });
  const files: FileResult[] = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')).testResults : [];
  rmSync(folder, { recursive: true });
  if (files.length) return files;
  console.error('The tests could not be run.');
  process.exit(1);
}

function failedFiles(files: FileResult[]): string[] {
  return [...new Set(files.filter(({ status }) => status === 'failed').map(({ name }) => name))];
}
