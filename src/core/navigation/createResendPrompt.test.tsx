import { navigateTo, openRouteNames, openScreen } from '@test/openScreen';
import { act, waitFor } from '@testing-library/react';

import { createResendPrompt } from './createResendPrompt';
import { navigationRef } from './references';

const routes = ['Form', 'Call', 'Modal__Confirmation'].map((name) => ({ name, getComponent: () => () => null }));

it('asks once a call that came in meanwhile has ended', async () => {
  openScreen(routes);
  const ask = createResendPrompt();
  navigateTo('Call');
  const answer = ask('unknown');
  await act(async () => {});
  expect(openRouteNames()).toEqual(['Form', 'Call']);
  act(() => navigationRef.goBack());
  await waitFor(() => expect(openRouteNames()).toEqual(['Form', 'Modal__Confirmation']));
  const question = navigationRef.getCurrentRoute()?.params as RouteParams['Modal__Confirmation'];
  act(() => question?.SecondaryAction?.());
  expect(await answer).toBe(true);
});
