const { getDefaultConfig } = require('expo/metro-config');

const { checkEnvironment } = require('./src/core/settings.ts');

const config = getDefaultConfig(__dirname);

// An imported SVG file becomes a React component.
config.transformer.babelTransformerPath = require.resolve('react-native-svg-transformer/expo');
config.resolver.assetExts = config.resolver.assetExts.filter((extension) => extension !== 'svg');
config.resolver.sourceExts = [...config.resolver.sourceExts, 'svg'];

// Replaces a file of FlashList in the web build. The comment in listSizes.ts explains why.
config.resolver.resolveRequest = (context, moduleName, platform) => {
  const isMeasureLayout =
    platform === 'web' && moduleName === './utils/measureLayout' && context.originModulePath.includes('flash-list');
  if (isMeasureLayout) {
    return { type: 'sourceFile', filePath: require.resolve('./src/platform/views/listSizes.ts') };
  }
  return context.resolveRequest(context, moduleName, platform);
};

const getDefaultTransformOptions = config.transformer.getTransformOptions;
config.transformer.getTransformOptions = async (entryPoints, options, ...otherArguments) => {
  // A phone's bundle contains the settings, so they are checked here. The web build gets them later, from its page.
  if (options.platform !== 'web') checkEnvironment(process.env);
  const defaultOptions = await getDefaultTransformOptions(entryPoints, options, ...otherArguments);
  // With `inlineRequires`, the code of an imported file only runs when one of its exports is first used.
  return { ...defaultOptions, transform: { ...defaultOptions.transform, inlineRequires: true } };
};

// Stops the bundler when its parent process has ended for any reason. Otherwise its port would stay in use.
process.once('disconnect', () => process.exit());

// While the app runs from its source code, its page loads "settings.js" from the bundler. The sandbox knows the
// settings, so the request is redirected there.
config.server.enhanceMiddleware = (handleRequest) => (request, response, next) => {
  const isSettingsRequest = process.env.SANDBOX && request.url === '/settings.js';
  if (!isSettingsRequest) return handleRequest(request, response, next);
  response.writeHead(307, { location: `${process.env.SANDBOX}/settings.js` }).end();
};

module.exports = config;
