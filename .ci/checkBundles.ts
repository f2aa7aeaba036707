// Checks that the bundle for phones contains no packages that only browsers need, and the other way round. Also checks that
// the bundle for phones uses no functions that its JavaScript engine, Hermes, lacks.
// Usage: node .ci/checkBundles.ts ANDROID_FOLDER WEB_FOLDER. Both folders must contain source maps.
import { existsSync, globSync, readFileSync } from 'node:fs';

type SourceMap = { sources?: string[]; sections?: { map: SourceMap }[] };

/** Where a file of the app is used. `X.native.ts` is for phones. If there is such a file, `X.ts` is only for browsers. */
type Target = 'phone' | 'browser' | 'both';

const [phoneFolder, browserFolder] = process.argv.slice(2);

const importPattern =
  /^(?:import|export) (?!type )[\w\s{},*]*from '([^']+)'|^import '([^']+)'|(?:import|require)\('([^']+)'\)/gm;
const packageNamePattern = /^(?:@[^/]+\/)?[^/]+/;

/** TypeScript and Node know these functions, so only this check finds them. */
const missingInHermes = /toSorted|fromAsync|RelativeTimeFormat|PluralRules|ListFormat|Segmenter|DisplayNames/g;

const packages = findPackages();
const phoneOnlyPackages = packages.phone.difference(packages.browser).difference(packages.both);
const browserOnlyPackages = packages.browser.difference(packages.phone).difference(packages.both);

const problems = [
  ...findUnneededPackages({ target: 'phone', folder: phoneFolder, unneededPackages: browserOnlyPackages }),
  ...findUnneededPackages({ target: 'browser', folder: browserFolder, unneededPackages: phoneOnlyPackages }),
  ...findMissingFunctions(),
];
for (const problem of problems) console.error(problem);
if (!problems.length) console.log('The bundles contain only packages and functions that work there.');
process.exit(problems.length ? 1 : 0);

/** Finds the packages that the app imports, by where they are used. */
function findPackages(): Record<Target, Set<string>> {
  const foundPackages = { phone: new Set<string>(), browser: new Set<string>(), both: new Set<string>() };
  for (const file of globSync('src/**/*.{ts,tsx}')) {
    if (/\.test\.tsx?$/.test(file)) continue;
    for (const [, declaredPath, sideEffectPath, lazyPath] of readFileSync(file, 'utf8').matchAll(importPattern)) {
      const path = declaredPath ?? sideEffectPath ?? lazyPath ?? '';
      const isPackage = !/^(\.|@\/)/.test(path);
      if (isPackage) foundPackages[getTarget(file)].add(packageNamePattern.exec(path)?.[0] ?? path);
    }
  }
  return foundPackages;
}

function getTarget(file: string): Target {
  if (/\.(native|android|ios)\.tsx?$/.test(file)) return 'phone';
  const phoneFile = file.replace(/\.tsx?$/, '.native');
  const hasPhoneFile = existsSync(`${phoneFile}.ts`) || existsSync(`${phoneFile}.tsx`);
  return hasPhoneFile ? 'browser' : 'both';
}

type Bundle = { target: Target; folder: string | undefined; unneededPackages: Set<string> };

function findUnneededPackages({ target, folder, unneededPackages }: Bundle): string[] {
  const sourceMaps = globSync(`${folder}/_expo/static/js/**/*.map`);
  if (!sourceMaps.length) throw new Error(`The folder "${folder}" contains no source maps.`);
  const sources = sourceMaps.flatMap((file) => getSources(JSON.parse(readFileSync(file, 'utf8'))));
  const isInBundle = (name: string) => sources.some((source) => source.includes(`/node_modules/${name}/`));
  const otherTarget = target === 'phone' ? 'browser' : 'phone';
  return [...unneededPackages]
    .filter(isInBundle)
    .map((name) => `The ${target} bundle contains ${name}, but only files for the ${otherTarget} import this package.`);
}

/** Returns the paths of all files in a bundle. */
function getSources({ sources = [], sections = [] }: SourceMap): string[] {
  return [...sources, ...sections.flatMap(({ map }) => getSources(map))];
}

function findMissingFunctions(): string[] {
  // The compiled code contains the names of all functions as plain text.
  const compiledFiles = globSync(`${phoneFolder}/_expo/static/js/**/*.hbc`);
  const names = compiledFiles.flatMap((file) => readFileSync(file, 'latin1').match(missingInHermes) ?? []);
  return [...new Set(names)].map((name) => `The phone bundle uses ${name}, which Hermes does not have.`);
}
