import { control } from '@test/control';
import { waitFor } from '@testing-library/react';

import { requestProcessor } from './requestProcessor';

it('rejects with the failure, and sends a crash report and an analytics event', async () => {
  const { requestPromise, errorLogger } = requestProcessor('BasketService', true)('addItem');
  errorLogger({ result: -1 });
  await expect(requestPromise).rejects.toEqual({ result: -1 });

  await waitFor(async () => expect(await control.get('/insight')).toHaveLength(2));
  expect(await control.get('/insight')).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ kind: 'crash', name: 'BasketService_addItem' }),
      expect.objectContaining({
        name: 'error_logging',
        parameters: expect.objectContaining({ source: 'BasketService_addItem' }),
      }),
    ]),
  );
});
