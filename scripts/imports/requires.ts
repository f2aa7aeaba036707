// The compiler takes any `require` on trust. This finds those that name a missing file or export.
import { codeOf, type Import, readImports, report } from './sources.ts';

report(
  readImports().flatMap((one): [Import, string][] => {
    const { kind, files, path, name } = one;
    if (kind !== 'lazy') return [];
    if (!files.length) return [[one, `There is no file "${path}".`]];
    const lacking = name && files.find((file) => /\.tsx?$/.test(file) && !hasExport(file, name));
    return lacking ? [[one, `${lacking} doesn't export "${name}".`]] : [];
  }),
);

function hasExport(file: string, name: string): boolean {
  if (name === 'default') return /^export default /m.test(codeOf(file));
  const declared = `(async )?(const|let|function|class) ${name}\\b`;
  const listed = `(const )?\\{[^}]*(?<!type )\\b${name}\\s*[,}]`;
  return new RegExp(`^export (${declared}|${listed})`, 'm').test(codeOf(file));
}
