import './src/core/config';
import './src/platform/views/column';
import './src/platform/views/listRendering';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';

import { beginStartup } from './src/core/hooks/runAfterInteractions';
import { App } from './src/shell/App';

beginStartup();

AppRegistry.registerComponent('Tessaline', () => App);
// Under the bundler's own name too; in a browser this also starts the app.
registerRootComponent(App);

// `npm run open` names a screen in the address.
if (__DEV__ && globalThis.location?.search.includes('open=')) void import('./test/openSample');
