// Runs all tests. Then runs each failed file again on its own, because tests can fail on a busy machine. A file that
// passes the second time is listed as flaky.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';

/** The results of one test file, in the format of Jest's reports. */
type FileResult = { name: string; status: string; assertionResults: { status: string }[] };

/** If more files than this fail, the cause isn't a busy machine, so the failed files don't run again. */
const maxRepeatedFiles = 10;

const firstResults = runJest(process.argv.slice(2));
const initiallyFailedFiles = getFailedFiles(firstResults);
const filesToRepeat = initiallyFailedFiles.length <= maxRepeatedFiles ? initiallyFailedFiles : [];
const finalResults = [
  ...firstResults.filter(({ name }) => !filesToRepeat.includes(name)),
  ...filesToRepeat.flatMap((file) => runJest(['--runInBand', '--runTestsByPath', file])),
];
const failedFiles = getFailedFiles(finalResults);

console.log(`All tests: ${countTests('failed')} failed, ${countTests('passed')} passed`);
for (const file of initiallyFailedFiles) {
  const path = relative('', file);
  const isFlaky = !failedFiles.includes(file);
  console.log(isFlaky ? `Flaky: ${path} (failed at first, but passed when it ran alone)` : `Failed: ${path}`);
}
process.exit(failedFiles.length ? 1 : 0);

function runJest(options: string[]): FileResult[] {
  const reportFolder = mkdtempSync(join(tmpdir(), 'tessaline-tests-'));
  const reportPath = join(reportFolder, 'report.json');
  // With `ALL_TESTS`, tests wait longer for the screen, because the machine is busy.
  const env = { ...process.env, ALL_TESTS: 'yes' };
  spawnSync('jest', ['--json', `--outputFile=${reportPath}`, ...options], { stdio: 'inherit', env });
  const fileResults: FileResult[] = existsSync(reportPath)
    ? JSON.parse(readFileSync(reportPath, 'utf8')).testResults
    : [];
  rmSync(reportFolder, { recursive: true });
  if (fileResults.length) return fileResults;
  console.error('Jest did not run any test. Its error message is above.');
  process.exit(1);
}

function getFailedFiles(results: FileResult[]): string[] {
  const failedResults = results.filter(({ status }) => status === 'failed');
  return [...new Set(failedResults.map(({ name }) => name))];
}

function countTests(status: string): number {
  const tests = finalResults.flatMap(({ assertionResults }) => assertionResults);
  return tests.filter((test) => test.status === status).length;
}
