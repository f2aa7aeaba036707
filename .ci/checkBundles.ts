// Checks that no bundle holds a package that only the other side's platform files import, and that the phone's names
// nothing that its engine lacks.
// Usage: node .ci/checkBundles.ts ANDROID_FOLDER WEB_FOLDER, each exported with source maps.
import { existsSync, globSync, readFileSync } from 'node:fs';

type SourceMap = { sources?: string[]; sections?: { map: SourceMap }[] };

const [phoneFolder, browserFolder] = process.argv.slice(2);

const imports =
  /^(?:import|export) (?!type )[\w\s{},*]*from '([^']+)'|^import '([^']+)'|(?:import|require)\('([^']+)'\)/gm;
const packageName = /^(?:@[^/]+\/)?[^/]+/;

const used = { phone: new Set<string>(), browser: new Set<string>(), both: new Set<string>() };
for (const file of globSync('src/**/*.{ts,tsx}')) {
  if (/\.test\.tsx?$/.test(file)) continue;
  for (const [, from, plain, late] of readFileSync(file, 'utf8').matchAll(imports)) {
    const name = from ?? plain ?? late ?? '';
    if (!/^(\.|@\/)/.test(name)) used[sideOf(file)].add(packageName.exec(name)?.[0] ?? name);
  }
}

const only = (mine: Set<string>, others: Set<string>) => mine.difference(others).difference(used.both);
const strays = [
  ...strayIn('phone', phoneFolder, only(used.browser, used.phone)),
  ...strayIn('browser', browserFolder, only(used.phone, used.browser)),
];

// The compiler and Node know these; the engine's bytecode holds every name as plain text.
const unknownToPhone = /toSorted|fromAsync|RelativeTimeFormat|PluralRules|ListFormat|Segmenter|DisplayNames/g;
const named = globSync(`${phoneFolder}/_expo/static/js/**/*.hbc`).flatMap(
  (file) => readFileSync(file, 'latin1').match(unknownToPhone) ?? [],
);
const faults = [...strays, ...new Set(named.map((name) => `The phone's engine has no ${name}.`))];

for (const fault of faults) console.error(fault);
if (!faults.length) console.log('Each bundle holds only what its own side has.');
process.exit(faults.length ? 1 : 0);

function sideOf(file: string): keyof typeof used {
  if (/\.(native|android|ios)\.tsx?$/.test(file)) return 'phone';
  const beside = file.replace(/\.tsx?$/, '.native');
  return existsSync(`${beside}.ts`) || existsSync(`${beside}.tsx`) ? 'browser' : 'both';
}

function strayIn(side: string, folder: string | undefined, foreign: Set<string>): string[] {
  const maps = globSync(`${folder}/_expo/static/js/**/*.map`);
  if (!maps.length) throw new Error(`No source maps in "${folder}".`);
  const sources = maps.flatMap((map) => sourcesOf(JSON.parse(readFileSync(map, 'utf8'))));
  return [...foreign]
    .filter((name) => sources.some((source) => source.includes(`/node_modules/${name}/`)))
    .map((name) => `The ${side}'s bundle holds ${name}, which only the other side imports.`);
}

function sourcesOf({ sources = [], sections = [] }: SourceMap): string[] {
  return [...sources, ...sections.flatMap(({ map }) => sourcesOf(map))];
}
