import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { requestProcessor } from './requestProcessor';

it('rejects with the failure, and sends a crash report and an analytics event', async () => {
  const { requestPromise, errorLogger } = requestProcessor('BasketService', true)('addItem');
  errorLogger({ result: -1 });
  await expect(requestPromise).rejects.toEqual({ result: -1 });

  await waitFor(async () => expect(await sandbox.get('/insight')).toHaveLength(2));
  expect(await sandbox.get('/insight')).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ kind: 'crash', name: 'BasketService_addItem' }),
      expect.objectContaining({
        name: 'error_logging',
        parameters: expect.objectContaining({ source: 'BasketService_addItem' }),
      }),
    ]),
  );
});
