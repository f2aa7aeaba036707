// Keeps imports running down or sideways, and out of circles. docs/architecture.md tells the layers.
import { type Import, readImports, report } from './sources.ts';

const layers = ['the ground', 'a kit', 'a feature', 'the shell and the tabs'];
const kits = ['forms', 'selectors', 'modals'];
const storeLists = ['src/core/store/slices.ts', 'src/core/store/ActionCreators.ts'];

const featureOf = (file: string) => /^src\/modules\/([^/]+)\//.exec(file)?.[1];
const isData = (file: string) => /\/provider\/|([sS]lice|[sS]ervice|schemas|endpoints)\.tsx?$/.test(file);

function layerOf(file: string): number {
  const feature = featureOf(file);
  if (feature === 'tabs' || file.startsWith('src/shell/')) return 3;
  if (feature) return kits.includes(feature) ? 1 : 2;
  return 0;
}

function faultOf({ from, kind, isInTable, files: [to = ''] }: Import): string | undefined {
  const isScreen = featureOf(to) && to.includes('/screens/');
  if (isScreen && featureOf(to) !== featureOf(from)) {
    return `Only its own feature imports ${to}: open it by its route name, or move it out of screens/.`;
  }
  const isDrawn = isScreen || (featureOf(to) && to.includes('/components/'));
  if (isDrawn && kind !== 'type' && isData(from)) return `Data stands below what draws it, and so below ${to}.`;

  const [own, other] = [layerOf(from), layerOf(to)];
  if (other <= own || storeLists.includes(from)) return;
  if (own > 0 && featureOf(to) && to.endsWith('/routeNames.ts')) return;
  // A kit's table names what the features bring, and the types of their parameters.
  if (own === 1 && featureOf(to) && (isInTable || kind === 'type')) return;
  return `This file belongs to ${layers[own]}, and may not import ${to} from ${layers[other]}.`;
}

/** Each circle once, at the import that closes it. */
function findCircles(imports: Import[]): [Import, string][] {
  const byFile = Map.groupBy(
    imports.filter(({ kind }) => kind === 'value'),
    ({ from }) => from,
  );
  const seen = new Set<string>();
  const follow = (file: string, way: string[]): [Import, string][] => {
    if (seen.has(file)) return [];
    seen.add(file);
    const here = [...way, file];
    return (byFile.get(file) ?? []).flatMap((one) =>
      one.files.flatMap((next): [Import, string][] =>
        here.includes(next)
          ? [[one, `A circle of values: ${[...here.slice(here.indexOf(next)), next].join(' > ')}`]]
          : follow(next, here),
      ),
    );
  };
  return [...byFile.keys()].flatMap((file) => follow(file, []));
}

// A test may reach for whatever it needs.
const imports = readImports().filter(({ from }) => !/\.test\.tsx?$/.test(from));
const upward = imports.flatMap((one): [Import, string][] => {
  const fault = faultOf(one);
  return fault ? [[one, fault]] : [];
});
report([...upward, ...findCircles(imports)]);
