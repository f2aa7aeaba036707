import { globSync } from 'node:fs';

import { load } from './features';

it.each(globSync('src/**/*.native.{ts,tsx}'))('loads %s', (file) => {
  expect(() => load(file)).not.toThrow();
});
