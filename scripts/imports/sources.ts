import { existsSync, globSync, readFileSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';

export type Import = {
  from: string;
  line: number;
  /** As it is written. */
  path: string;
  /** The file that a browser gets and the one that a phone gets; once if they are the same, none if it is missing. */
  files: string[];
  /** "lazy" is a `require` or an `import()`: it loads nothing before it runs. */
  kind: 'value' | 'type' | 'lazy';
  /** It is one line of a table: `name: () => require('…')`. */
  isInTable?: boolean;
  /** What a `require` takes of its file. */
  name?: string;
};

/** The text of a file without its comments, with every line in its place. */
export const codeOf = (file: string) =>
  readFileSync(file, 'utf8').replace(/^[ \t]*(\/\*[\s\S]*?\*\/|\/\/.*)/gm, (comment) => comment.replace(/.+/g, ''));

const declarations = /^(?:import|export)\s+(?:([^;'=()]*?)\s+from\s+)?'([^']+)'/gm;
const calls = /(:\s*\(\)\s*=>\s*)?(?<!typeof )\b(require|import)\(\s*'([^']+)',?\s*\)(?:\s*\.(\w+))?/g;

/** All that the app's files import of each other. The formatter keeps the code regular enough for patterns. */
export const readImports = (): Import[] => globSync('src/**/*.{ts,tsx}').sort().flatMap(importsOf);

function importsOf(from: string): Import[] {
  const code = codeOf(from);
  const at = (index: number, path = '') => ({ from, path, line: code.slice(0, index).split('\n').length });
  const found = [
    ...[...code.matchAll(declarations)].map(({ index, 1: names = '', 2: path }) => ({
      ...at(index, path),
      kind: /^(type\s|\{(\s*type\s[^,}]+,?)+\s*\}$)/.test(names) ? ('type' as const) : ('value' as const),
    })),
    ...[...code.matchAll(calls)].map(({ index, 1: key, 2: verb, 3: path, 4: name }) => ({
      ...at(index, path),
      kind: 'lazy' as const,
      isInTable: Boolean(key),
      name: verb === 'require' ? name : undefined,
    })),
  ];
  return found.filter(({ path }) => /^(\.|@\/)/.test(path)).map((one) => ({ ...one, files: filesOf(one.path, from) }));
}

function filesOf(path: string, from: string): string[] {
  const base = path.startsWith('@/') ? join('src', path.slice(2)) : join(dirname(from), path);
  const first = (...endings: string[]) =>
    endings.map((ending) => base + ending).find((file) => existsSync(file) && statSync(file).isFile());
  const plain = first('.ts', '.tsx', '', '/index.ts', '/index.tsx');
  return [...new Set([plain, first('.native.ts', '.native.tsx') ?? plain])].filter((file) => file !== undefined);
}

/** Prints the faults as the compiler does, and fails if there is one. */
export function report(faults: (readonly [Pick<Import, 'from' | 'line'>, string])[]): void {
  for (const [{ from, line }, words] of faults) console.log(`${from}(${line},1): ${words}`);
  process.exitCode = faults.length ? 1 : 0;
}
