import { existsSync } from 'node:fs';

import { TCPDFs } from '@/modules/orders/partners/terms';

it.each(Object.entries(TCPDFs))('ships the terms of %s among the native assets', (_partner, address) => {
  expect(existsSync(String(address).replace('bundle-assets://', 'src/assets/'))).toBe(true);
});
