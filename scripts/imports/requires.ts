// Finds each `require` of a missing file or a missing export. TypeScript doesn't check this.
import { type Import, type Problem, readCode, readImports, reportProblems } from './sources.ts';

function hasExport(file: string, name: string): boolean {
  const code = readCode(file);
  if (name === 'default') return /^export default /m.test(code);
  const declaration = `(async )?(const|let|function|class) ${name}\\b`;
  const listOfNames = `(const )?\\{[^}]*(?<!type )\\b${name}\\s*[,}]`;
  return new RegExp(`^export (${declaration}|${listOfNames})`, 'm').test(code);
}

function checkRequire({ importer, line, path, importedFiles, exportName }: Import): Problem[] {
  if (!importedFiles.length) return [{ file: importer, line, message: `The file "${path}" does not exist.` }];
  if (!exportName) return [];
  // Browsers and phones can get different files, and each file needs the export.
  const codeFiles = importedFiles.filter((file) => /\.tsx?$/.test(file));
  const fileWithoutExport = codeFiles.find((file) => !hasExport(file, exportName));
  if (!fileWithoutExport) return [];
  return [{ file: importer, line, message: `${fileWithoutExport} has no export "${exportName}".` }];
}

const lazyImports = readImports().filter(({ kind }) => kind === 'lazy');
reportProblems(lazyImports.flatMap(checkRequire));
