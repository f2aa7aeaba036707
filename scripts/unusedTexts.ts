// Finds texts that the app doesn't use, except for the texts in "unused.ts". Also finds texts in "unused.ts" that the
// app uses.
import { globSync } from 'node:fs';

import { type Problem, readCode, reportProblems } from './imports/sources.ts';

const textTables = globSync('src/texts/tables/*.ts').sort();
const appFiles = globSync('src/**/*.{ts,tsx}').filter((file) => !textTables.includes(file) && !file.includes('.test.'));

/** All words in the app's code, such as the ids of texts. Some ids have the suffix `__stringOnly`, which is removed. */
const wordsInCode = new Set(appFiles.flatMap((file) => readCode(file).match(/[A-Za-z]\w*?(?=__stringOnly|\b)/g) ?? []));

function checkTextTable(file: string): Problem[] {
  // Don't check the Cebuano table, because it also contains a text of "unused.ts".
  if (file.endsWith('/cebuano.ts')) return [];
  const isTableOfUnusedTexts = file.endsWith('/unused.ts');
  const problems: Problem[] = [];
  for (const [index, line] of readCode(file).split('\n').entries()) {
    const textID = /^ {2}(\w+):/.exec(line)?.[1];
    if (!textID) continue;
    const isUsed = wordsInCode.has(textID);
    if (isUsed && isTableOfUnusedTexts) {
      problems.push({ file, line: index + 1, message: `The app uses ${textID}: move it to the table of its feature.` });
    }
    if (!isUsed && !isTableOfUnusedTexts) {
      problems.push({ file, line: index + 1, message: `The app does not use ${textID}: delete it.` });
    }
  }
  return problems;
}

reportProblems(textTables.flatMap(checkTextTable));
