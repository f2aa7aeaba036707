import { existsSync } from 'node:fs';

import { TCPDFs } from '@/modules/orders/partners/terms';

it.each(Object.entries(TCPDFs))('has a file for the terms and conditions of %s', (_partner, url) => {
  expect(existsSync(String(url).replace('bundle-assets://', 'src/assets/'))).toBe(true);
});
