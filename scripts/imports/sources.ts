import { existsSync, globSync, readFileSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';

export type Import = {
  importer: string;
  line: number;
  /** As written in the code, such as "@/core/clock". */
  path: string;
  /**
   * The imported file. The list contains two files if browsers and phones get different files, and is empty if the file
   * is missing.
   */
  files: string[];
  /** A "lazy" import is a `require` or an `import()`. It only loads the file when this code runs. */
  kind: 'value' | 'type' | 'lazy';
  /** Whether a property of an object loads the file: `{ name: () => require('…') }`. */
  isLazyProperty?: boolean;
  /** The export that a `require` uses, as in `require('…').name`. */
  exportName?: string;
};

export type Problem = { file: string; line: number; message: string };

/** Reads a file without its comments. The remaining code keeps its line numbers. */
export const readCode = (file: string) =>
  readFileSync(file, 'utf8').replace(/^[ \t]*(\/\*[\s\S]*?\*\/|\/\/.*)/gm, (comment) => comment.replace(/.+/g, ''));

// These patterns are only reliable because Biome formats the code.
const importDeclaration = /^(?:import|export)\s+(?:([^;'=()]*?)\s+from\s+)?'([^']+)'/gm;
const importCall = /(:\s*\(\)\s*=>\s*)?(?<!typeof )\b(require|import)\(\s*'([^']+)',?\s*\)(?:\s*\.(\w+))?/g;
const onlyTypes = /^(type\s|\{(\s*type\s[^,}]+,?)+\s*\}$)/;

/** Finds all imports between files of the app. */
export const readImports = (): Import[] => globSync('src/**/*.{ts,tsx}').sort().flatMap(findImports);

function findImports(importer: string): Import[] {
  const code = readCode(importer);
  const createImport = (codeIndex: number, path = '') => ({
    importer,
    line: code.slice(0, codeIndex).split('\n').length,
    path,
    files: findImportedFiles(path, importer),
  });
  const staticImports = [...code.matchAll(importDeclaration)].map(({ index, 1: names = '', 2: path }) => ({
    ...createImport(index, path),
    kind: onlyTypes.test(names) ? ('type' as const) : ('value' as const),
  }));
  const lazyImports = [...code.matchAll(importCall)].map(
    ({ index, 1: propertyStart, 2: functionName, 3: path, 4: nextName }) => ({
      ...createImport(index, path),
      kind: 'lazy' as const,
      isLazyProperty: Boolean(propertyStart),
      // In `import('…').then`, the next name is a method of the promise instead of an export.
      exportName: functionName === 'require' ? nextName : undefined,
    }),
  );
  return [...staticImports, ...lazyImports].filter(({ path }) => !isPackage(path));
}

const isPackage = (path: string) => !path.startsWith('.') && !path.startsWith('@/');

function findImportedFiles(path: string, importer: string): string[] {
  if (isPackage(path)) return [];
  const basePath = path.startsWith('@/') ? join('src', path.slice(2)) : join(dirname(importer), path);
  const findFile = (...endings: string[]) =>
    endings.map((ending) => basePath + ending).find((file) => existsSync(file) && statSync(file).isFile());
  // The empty ending is for paths that contain their ending, such as "./codes.json".
  const browserFile = findFile('.ts', '.tsx', '', '/index.ts', '/index.tsx');
  const phoneFile = findFile('.native.ts', '.native.tsx') ?? browserFile;
  const existingFiles = [browserFile, phoneFile].filter((file) => file !== undefined);
  return [...new Set(existingFiles)];
}

/** Prints problems in the format of the TypeScript compiler. If there are any, the script will exit with code 1. */
export function reportProblems(problems: Problem[]): void {
  for (const { file, line, message } of problems) console.log(`${file}(${line},1): ${message}`);
  process.exitCode = problems.length ? 1 : 0;
}
