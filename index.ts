import './src/core/config';
import './src/platform/views/column';
import './src/platform/views/listRendering';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';

import { beginStartup } from './src/core/hooks/runAfterInteractions';
import { App } from './src/shell/App';

beginStartup();

AppRegistry.registerComponent('Tessaline', () => App);
// Expo looks for the app under its own name. In a browser, this call also starts the app.
registerRootComponent(App);

if (__DEV__) {
  // `npm run open` adds the name of a screen to the URL.
  const hasSampleScreen = globalThis.location?.search.includes('open=');
  if (hasSampleScreen) void import('./test/openSample');
}
