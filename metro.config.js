const { getDefaultConfig } = require('expo/metro-config');

const { checkEnvironment } = require('./src/core/settings.ts');

const config = getDefaultConfig(__dirname);
config.transformer.babelTransformerPath = require.resolve('react-native-svg-transformer/expo');
config.resolver.assetExts = config.resolver.assetExts.filter((ext) => ext !== 'svg');
config.resolver.sourceExts = [...config.resolver.sourceExts, 'svg'];

// The file tells why.
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web' && name === './utils/measureLayout' && context.originModulePath.includes('flash-list')
    ? { type: 'sourceFile', filePath: require.resolve('./src/platform/views/listSizes.ts') }
    : context.resolveRequest(context, name, platform);

// A phone's bundle holds its settings, so a missing one has to end the bundling. The web build gets them from its page.
const transformOptions = config.transformer.getTransformOptions;
config.transformer.getTransformOptions = async (entryPoints, options, ...rest) => {
  if (options.platform !== 'web') checkEnvironment(process.env);
  const given = await transformOptions(entryPoints, options, ...rest);
  // A file's code runs when something of it is first used, not when another file that names it is read.
  return { ...given, transform: { ...given.transform, inlineRequires: true } };
};

// Whatever ended the command that runs this, the next one finds the port free.
process.once('disconnect', () => process.exit());

// While the app runs from its sources, its page asks the bundler for the settings, which the sandbox knows.
config.server.enhanceMiddleware = (answer) => (request, response, next) => {
  if (!process.env.SANDBOX || request.url !== '/settings.js') return answer(request, response, next);
  response.writeHead(307, { location: `${process.env.SANDBOX}/settings.js` }).end();
};

module.exports = config;
