import { existsSync, globSync, readFileSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';

export type Import = {
  importer: string;
  line: number;
  /** The path in the import statement, such as "@/core/clock". */
  path: string;
  /** One file, or two if browsers and phones get different files. Empty if the imported file doesn't exist. */
  importedFiles: string[];
  /** A "lazy" import is a `require` or an `import()`. It only loads the file when this code runs. */
  kind: 'value' | 'type' | 'lazy';
  /** Whether the import is in a property with a function that loads the file: `{ name: () => require('…') }`. */
  isLoaderProperty?: boolean;
  /** The export that a `require` uses, as in `require('…').name`. */
  exportName?: string;
};

export type Problem = { file: string; line: number; message: string };

/** Reads a file without its comments. The remaining code keeps its line numbers. */
export const readCode = (file: string) =>
  readFileSync(file, 'utf8').replace(/^[ \t]*(\/\*[\s\S]*?\*\/|\/\/.*)/gm, (comment) => comment.replace(/.+/g, ''));

// These patterns are only reliable because Biome formats the code.
const importDeclarationPattern = /^(?:import|export)\s+(?:(?<names>[^;'=()]*?)\s+from\s+)?'(?<path>[^']+)'/gm;
const importCallPattern =
  /(?<loaderPropertyStart>:\s*\(\)\s*=>\s*)?(?<!typeof )\b(?<functionName>require|import)\(\s*'(?<path>[^']+)',?\s*\)(?:\s*\.(?<member>\w+))?/g;
/** Matches the imported names if all of them are types: `type { A, B }` or `{ type A, type B }`. */
const typeImportPattern = /^(type\s|\{(\s*type\s[^,}]+,?)+\s*\}$)/;

/** Finds all imports between files of the app. */
export const readImports = (): Import[] => globSync('src/**/*.{ts,tsx}').sort().flatMap(findImports);

function findImports(importer: string): Import[] {
  const code = readCode(importer);
  const createImport = (codeIndex: number, path = '') => ({
    importer,
    line: code.slice(0, codeIndex).split('\n').length,
    path,
    importedFiles: findImportedFiles(path, importer),
  });
  const staticImports = [...code.matchAll(importDeclarationPattern)].map((match) => {
    const { names = '', path } = match.groups ?? {};
    const kind = typeImportPattern.test(names) ? ('type' as const) : ('value' as const);
    return { ...createImport(match.index, path), kind };
  });
  const lazyImports = [...code.matchAll(importCallPattern)].map((match) => {
    const { loaderPropertyStart, functionName, path, member } = match.groups ?? {};
    return {
      ...createImport(match.index, path),
      kind: 'lazy' as const,
      // A loader property is a property such as `{ name: () => require('…') }`.
      isLoaderProperty: Boolean(loaderPropertyStart),
      // In `require('…').name`, `name` is an export. In `import('…').then`, `then` is a method of the promise.
      exportName: functionName === 'require' ? member : undefined,
    };
  });
  return [...staticImports, ...lazyImports].filter(({ path }) => !isPackage(path));
}

const isPackage = (path: string) => !path.startsWith('.') && !path.startsWith('@/');

/** Returns the imported file, or two files if browsers and phones get different files. */
function findImportedFiles(path: string, importer: string): string[] {
  if (isPackage(path)) return [];
  const basePath = path.startsWith('@/') ? join('src', path.slice(2)) : join(dirname(importer), path);
  const findFile = (...endings: string[]) =>
    endings.map((ending) => basePath + ending).find((file) => existsSync(file) && statSync(file).isFile());
  // The empty ending is for paths with a file extension, such as "./codes.json".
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
