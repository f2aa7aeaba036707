const { Linking } = require('react-native');
const { plugins } = require('../../../app.json').expo;

const [, { android }] = plugins.find(([name]) => name === 'expo-build-properties');
const schemesInManifest = ['http', 'https', ...android.manifestQueries.intent.map(({ data }) => data.scheme)];

// Android only says whether it can open a link if the app's manifest lists the kind of link.
Linking.canOpenURL = async (url) => schemesInManifest.includes(url.split(':')[0]);
// Android opens all kinds of links, except "intent:" links: only its browser knows these.
Linking.openURL = jest.fn(async (url) => {
  if (url.startsWith('intent:')) throw new Error('No Activity found to handle Intent');
});
