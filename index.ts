import './src/core/config';
import { AppRegistry } from 'react-native';

import { App } from './src/shell/App';

AppRegistry.registerComponent('Tessaline', () => App);
// The bundler's own start asks for this name.
AppRegistry.registerComponent('main', () => App);
