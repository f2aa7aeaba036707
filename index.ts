import './src/core/config';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';

import { App } from './src/shell/App';

AppRegistry.registerComponent('Tessaline', () => App);
// Under the bundler's own name too; in a browser this also starts the app.
registerRootComponent(App);
