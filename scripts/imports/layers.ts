// Checks that no file imports a file of a higher layer, and that no files import each other in a cycle.
// docs/architecture.md explains the layers.
import { type Import, type Problem, readImports, reportProblems } from './sources.ts';

/** From the lowest to the highest layer. */
const layers = ['shared code', 'kits', 'features', 'shell and tabs'] as const;
type Layer = (typeof layers)[number];

/** The features that other features build on. */
const kitNames = ['forms', 'selectors', 'modals'];

/** These files list the slices of all features, so they may import from all layers. */
const storeLists = ['src/core/store/slices.ts', 'src/core/store/ActionCreators.ts'];

const getFeature = (file: string) => /^src\/modules\/([^/]+)\//.exec(file)?.[1];
const isDataFile = (file: string) => /\/provider\/|([sS]lice|[sS]ervice|schemas|endpoints)\.tsx?$/.test(file);

function getLayer(file: string): Layer {
  const feature = getFeature(file);
  if (feature === 'tabs' || file.startsWith('src/shell/')) return 'shell and tabs';
  if (!feature) return 'shared code';
  return kitNames.includes(feature) ? 'kits' : 'features';
}

/** Returns why a file may not import another one, or `undefined` if it may. */
function findImportError({ importer, kind, isInTable, files }: Import): string | undefined {
  const [importedFile = ''] = files;
  const importedFeature = getFeature(importedFile);
  const isScreen = importedFeature !== undefined && importedFile.includes('/screens/');
  if (isScreen && importedFeature !== getFeature(importer)) {
    return `Other features may not import ${importedFile}. Open the screen by its route name, or move the file out of screens/.`;
  }
  const isComponent = importedFeature !== undefined && importedFile.includes('/components/');
  if ((isScreen || isComponent) && kind !== 'type' && isDataFile(importer)) {
    return `Services, slices and other files for data may not import ${importedFile}, because it renders something.`;
  }

  const importerLayer = getLayer(importer);
  const importedLayer = getLayer(importedFile);
  const isHigherLayer = layers.indexOf(importedLayer) > layers.indexOf(importerLayer);
  if (!isHigherLayer || storeLists.includes(importer)) return undefined;
  const isRouteNames = importedFeature !== undefined && importedFile.endsWith('/routeNames.ts');
  if (isRouteNames && importerLayer !== 'shared code') return undefined;
  // Kits have tables of the modules that features add to them, and use the types of these modules.
  const isKitImportingFeature = importerLayer === 'kits' && importedFeature !== undefined;
  if (isKitImportingFeature && (isInTable || kind === 'type')) return undefined;
  return (
    `A file of the layer "${importerLayer}" may not import ${importedFile}, ` +
    `which belongs to the higher layer "${importedLayer}".`
  );
}

function checkLayers(imports: Import[]): Problem[] {
  return imports.flatMap((checkedImport) => {
    const message = findImportError(checkedImport);
    return message ? [{ file: checkedImport.importer, line: checkedImport.line, message }] : [];
  });
}

/** Reports each cycle once. Types and lazy imports don't count, because they don't load the other file at once. */
function findCycles(imports: Import[]): Problem[] {
  const valueImports = imports.filter(({ kind }) => kind === 'value');
  const importsByFile = Map.groupBy(valueImports, ({ importer }) => importer);
  const visitedFiles = new Set<string>();
  const problems: Problem[] = [];

  function visit(file: string, importers: string[]) {
    if (visitedFiles.has(file)) return;
    visitedFiles.add(file);
    const chain = [...importers, file];
    for (const { line, files } of importsByFile.get(file) ?? []) {
      for (const importedFile of files) {
        if (chain.includes(importedFile)) {
          const cycle = [...chain.slice(chain.indexOf(importedFile)), importedFile];
          problems.push({ file, line, message: `These files import each other in a cycle: ${cycle.join(' > ')}` });
        } else {
          visit(importedFile, chain);
        }
      }
    }
  }

  for (const file of importsByFile.keys()) visit(file, []);
  return problems;
}

// Tests may import everything.
const imports = readImports().filter(({ importer }) => !/\.test\.tsx?$/.test(importer));
reportProblems([...checkLayers(imports), ...findCycles(imports)]);
