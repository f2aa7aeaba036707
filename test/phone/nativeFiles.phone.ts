import { globSync } from 'node:fs';

import { loadModule } from './features';

it.each(globSync('src/**/*.native.{ts,tsx}'))('loads %s without an error', (path) => {
  expect(() => loadModule(path)).not.toThrow();
});
