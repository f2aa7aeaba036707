import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';

import { NewMarker } from '@/core/slices/newMarker';
import { Time } from '@/core/slices/time';
import { openStorage } from '@/platform/storage';

import { loadState } from './loadState';
import type { RootState } from './rootReducer';
import { store } from './store';
import { useAppSelector } from './useAppSelector';

/** Saves an account with 100 patient records and 50 messages for each of them. */
function saveLargeAccount() {
  const tokens = Array.from({ length: 100 }, (_, index) => `record${index}`);
  const createEntries = (createValue: (token: string) => unknown) =>
    Object.fromEntries(tokens.map((token) => [token, createValue(token)]));
  const messageText =
    'Please take the medicine after each meal, and come back when the cough has not gone by Friday. '.repeat(2);
  const createMessage = (token: string, index: number) => ({
    id: `${token}-${index}`,
    type: 'text',
    message: messageText,
    date: '2026-01-01T08:00:00.000Z',
    sender: { id: 'doctor', name: 'Doctor', avatar: 'pictures/doctor.png' },
  });
  const slices = {
    Account: { details: { tokens: tokens.map((token) => ({ token, verified: true, accesstoken: token.repeat(20) })) } },
    DoctorPatientsList: {
      data: createEntries((token) => ({ patient: token, doctor: token })),
      consents: createEntries(() => 'now'),
    },
  };
  for (const token of tokens) {
    const messages = Array.from({ length: 50 }, (_, index) => createMessage(token, index));
    localStorage.setItem(`state:Chat/${token}`, JSON.stringify(messages));
  }
  for (const [name, slice] of Object.entries(slices)) localStorage.setItem(`state:${name}`, JSON.stringify(slice));
}

it('loads a large account in less than 100 milliseconds', () => {
  saveLargeAccount();
  // Only the shortest time counts, because other programs can slow down the machine.
  const durations = Array.from({ length: 5 }, () => {
    const startTime = performance.now();
    const { state } = loadState(openStorage('state'), jest.fn());
    expect(Object.keys(state.Chat.chatItems)).toHaveLength(100);
    return performance.now() - startTime;
  });
  expect(Math.min(...durations)).toBeLessThan(100);
});

const renderedNames: string[] = [];

function SelectorUser({ name, selector }: { name: string; selector: (state: RootState) => unknown }) {
  useAppSelector(selector);
  renderedNames.push(name);
  return null;
}

it('renders only the components whose selected value has changed', () => {
  render(
    <Provider store={store}>
      <SelectorUser name="delta" selector={({ Time }) => Time.delta} />
      <SelectorUser name="now" selector={({ Time }) => Time.now} />
      <SelectorUser name="markers" selector={({ NewMarker }) => NewMarker.feature} />
    </Provider>,
  );
  renderedNames.length = 0;

  act(() => void store.dispatch(Time.updateServerTime({ delta: 5 })));
  expect(renderedNames).toEqual(['delta']);
  act(() => void store.dispatch(NewMarker.updateNewFeature('labs', 1)));
  expect(renderedNames).toEqual(['delta', 'markers']);
});
