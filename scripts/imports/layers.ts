// Checks that no file imports a file of a higher layer, and that no files import each other in a cycle.
// docs/architecture.md explains the layers.
import { type Import, type Problem, readImports, reportProblems } from './sources.ts';

/** The layers of the app, from the lowest to the highest. */
const layers = ['shared code', 'kits', 'features', 'shell and tabs'] as const;
type Layer = (typeof layers)[number];

/** The features that other features build on. */
const kitNames = ['forms', 'selectors', 'modals'];

const storeFiles = ['src/core/store/slices.ts', 'src/core/store/ActionCreators.ts'];

const getFeature = (file: string) => /^src\/modules\/([^/]+)\//.exec(file)?.[1];
const isDataFile = (file: string) => /\/provider\/|([sS]lice|[sS]ervice|schemas|endpoints)\.tsx?$/.test(file);

function getLayer(file: string): Layer {
  const feature = getFeature(file);
  if (feature === 'tabs' || file.startsWith('src/shell/')) return 'shell and tabs';
  if (!feature) return 'shared code';
  return kitNames.includes(feature) ? 'kits' : 'features';
}

function findFolderError({ importer, kind }: Import, importedFile: string): string | undefined {
  const importedFeature = getFeature(importedFile);
  if (!importedFeature) return undefined;

  const isScreen = importedFile.includes('/screens/');
  if (isScreen && importedFeature !== getFeature(importer)) {
    return `Other features may not import ${importedFile}. Open the screen by its route name, or move the file out of screens/.`;
  }
  const isComponent = importedFile.includes('/components/');
  if ((isScreen || isComponent) && kind !== 'type' && isDataFile(importer)) {
    return `Services, slices and other files for data may not import ${importedFile}, because it renders something.`;
  }
  return undefined;
}

/** Whether the importer is allowed to import `importedFile`, which belongs to a higher layer. */
function canImportFromHigherLayer({ importer, kind, isLoaderProperty }: Import, importedFile: string): boolean {
  const isFeatureFile = getFeature(importedFile) !== undefined;
  const containsRouteNames = isFeatureFile && importedFile.endsWith('/routeNames.ts');
  switch (getLayer(importer)) {
    case 'shared code':
      // These files create the store from the slices of all features.
      return storeFiles.includes(importer);
    case 'kits':
      // A kit such as `forms` is allowed to load the forms, lists and dialogs of other features lazily.
      return containsRouteNames || (isFeatureFile && (kind === 'type' || Boolean(isLoaderProperty)));
    default:
      return containsRouteNames;
  }
}

function findLayerError(checkedImport: Import, importedFile: string): string | undefined {
  const importerLayer = getLayer(checkedImport.importer);
  const importedLayer = getLayer(importedFile);
  const isHigherLayer = layers.indexOf(importedLayer) > layers.indexOf(importerLayer);
  if (!isHigherLayer || canImportFromHigherLayer(checkedImport, importedFile)) return undefined;
  return (
    `A file of the layer "${importerLayer}" may not import ${importedFile}, ` +
    `which belongs to the higher layer "${importedLayer}".`
  );
}

function checkImport(checkedImport: Import): Problem[] {
  // If browsers and phones import different files, both are in the same folder. So checking the first one is enough.
  const [importedFile = ''] = checkedImport.importedFiles;
  const message = findFolderError(checkedImport, importedFile) ?? findLayerError(checkedImport, importedFile);
  return message ? [{ file: checkedImport.importer, line: checkedImport.line, message }] : [];
}

/**
 * Finds files that import each other in a cycle. If cycles overlap, some are only found after the others are fixed.
 * Ignores types and lazy imports, because they don't load the imported file immediately.
 */
function findCycles(imports: Import[]): Problem[] {
  const valueImports = imports.filter(({ kind }) => kind === 'value');
  const importsByFile = Map.groupBy(valueImports, ({ importer }) => importer);
  const visitedFiles = new Set<string>();
  const problems: Problem[] = [];

  /** Follows all imports of a file. `importers` is the chain of imports that has led to this file. */
  function visitFile(file: string, importers: string[]) {
    // The first visit has already followed all imports of this file.
    if (visitedFiles.has(file)) return;
    visitedFiles.add(file);
    const importChain = [...importers, file];
    for (const { line, importedFiles } of importsByFile.get(file) ?? []) {
      // Browsers and phones can import different files.
      for (const importedFile of importedFiles) {
        const isCycle = importChain.includes(importedFile);
        if (!isCycle) {
          visitFile(importedFile, importChain);
          continue;
        }
        const cycleStart = importChain.indexOf(importedFile);
        const cycle = [...importChain.slice(cycleStart), importedFile];
        problems.push({ file, line, message: `These files import each other in a cycle: ${cycle.join(' > ')}` });
      }
    }
  }

  for (const file of importsByFile.keys()) visitFile(file, []);
  return problems;
}

// Tests are allowed to import everything.
const imports = readImports().filter(({ importer }) => !/\.test\.tsx?$/.test(importer));
reportProblems([...imports.flatMap(checkImport), ...findCycles(imports)]);
