import { getOpenRouteNames, navigateTo, openScreen } from '@test/openScreen';
import { act, waitFor } from '@testing-library/react';

import { createResendPrompt } from './createResendPrompt';
import { navigationRef } from './references';

const routes = ['Form', 'Call', 'Modal__Confirmation'].map((name) => ({ name, getComponent: () => () => null }));

it('asks whether to send again after an incoming call has closed', async () => {
  openScreen(routes);
  const askToResend = createResendPrompt();
  navigateTo('Call');
  const shouldResend = askToResend('unknown');
  await act(async () => {});
  expect(getOpenRouteNames()).toEqual(['Form', 'Call']);
  act(() => navigationRef.goBack());
  await waitFor(() => expect(getOpenRouteNames()).toEqual(['Form', 'Modal__Confirmation']));
  const confirmationParams = navigationRef.getCurrentRoute()?.params as RouteParams['Modal__Confirmation'];
  act(() => confirmationParams?.SecondaryAction?.());
  expect(await shouldResend).toBe(true);
});
