import { control } from '@test/control';
import { sampleOrder } from '@test/labOrders';
import { openData } from '@test/openData';
import { signIn } from '@test/signIn';
import { act } from '@testing-library/react';

import { useOrderDetails } from './useOrderDetails';

it('fetches a change also where an older answer is still on its way', async () => {
  const { orderid } = await sampleOrder(await signIn(), 'homeservicelabs', 1);
  await control.delete('/calls');
  const known = { orderid };
  const details = openData(() => useOrderDetails(known));
  await act(() => details.current.refresh(true));
  expect(await control.calls(`/api/medicine/account/orders/${orderid}`)).toHaveLength(2);
});
