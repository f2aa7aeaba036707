// Finds the texts that nothing in the app reads, and those that are read though their table says otherwise.
import { globSync } from 'node:fs';

import { codeOf, report } from './imports/sources.ts';

const tables = globSync('src/texts/tables/*.ts').sort();
const readers = globSync('src/**/*.{ts,tsx}').filter((file) => !tables.includes(file) && !file.includes('.test.'));
const read = new Set(readers.flatMap((file) => codeOf(file).match(/[A-Za-z]\w*?(?=__stringOnly|\b)/g) ?? []));

report(
  tables.flatMap((from) => {
    // A translation follows the English text.
    if (from.endsWith('/cebuano.ts')) return [];
    const isUnused = from.endsWith('/unused.ts');
    return codeOf(from)
      .split('\n')
      .flatMap((code, index) => {
        const id = /^ {2}(\w+):/.exec(code)?.[1];
        if (!id || read.has(id) !== isUnused) return [];
        const fault = isUnused ? `${id} is read: move it to its area's table.` : `Nothing reads ${id}: delete it.`;
        return [[{ from, line: index + 1 }, fault] as const];
      });
  }),
);
