const { Linking } = require('react-native');
const { plugins } = require('../../../app.json').expo;

const [, { android }] = plugins.find(([name]) => name === 'expo-build-properties');
const named = ['http', 'https', ...android.manifestQueries.intent.map(({ data }) => data.scheme)];

// The system tells only of those apps whose links the manifest names.
Linking.canOpenURL = async (address) => named.includes(address.split(':')[0]);
// It opens the others, too, but no app takes a link that is meant for Android's own browser.
Linking.openURL = jest.fn(async (address) => {
  if (address.startsWith('intent:')) throw new Error('No Activity found to handle Intent');
});
