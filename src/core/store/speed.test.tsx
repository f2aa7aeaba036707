import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';

import { NewMarker } from '@/core/slices/newMarker';
import { Time } from '@/core/slices/time';
import { openStorage } from '@/platform/storage';

import { loadState } from './loadState';
import type { RootState } from './rootReducer';
import { store } from './store';
import { useAppSelector } from './useAppSelector';

/** An account of long standing: 100 patient records with 50 messages each. */
function saveLongStandingAccount() {
  const tokens = Array.from({ length: 100 }, (_, index) => `record${index}`);
  const forEach = (value: (token: string) => unknown) =>
    Object.fromEntries(tokens.map((token) => [token, value(token)]));
  const message = (token: string, index: number) => ({
    id: `${token}-${index}`,
    type: 'text',
    message: 'Please take the medicine after each meal, and come back when the cough has not gone by Friday. '.repeat(
      2,
    ),
    date: '2026-01-01T08:00:00.000Z',
    sender: { id: 'doctor', name: 'Doctor', avatar: 'pictures/doctor.png' },
  });
  const records = {
    Account: { details: { tokens: tokens.map((token) => ({ token, verified: true, accesstoken: token.repeat(20) })) } },
    DoctorPatientsList: {
      data: forEach((token) => ({ patient: token, doctor: token })),
      consents: forEach(() => 'now'),
    },
  };
  for (const token of tokens) {
    const messages = Array.from({ length: 50 }, (_, index) => message(token, index));
    localStorage.setItem(`state:Chat/${token}`, JSON.stringify(messages));
  }
  for (const [name, record] of Object.entries(records)) localStorage.setItem(`state:${name}`, JSON.stringify(record));
}

it('brings a long-standing account back within a tenth of a second', () => {
  saveLongStandingAccount();
  // The best of several: whatever else the machine does only adds to a time.
  const durations = Array.from({ length: 5 }, () => {
    const begin = performance.now();
    const { state } = loadState(openStorage('state'), jest.fn());
    expect(Object.keys(state.Chat.chatItems)).toHaveLength(100);
    return performance.now() - begin;
  });
  expect(Math.min(...durations)).toBeLessThan(100);
});

const drawn: string[] = [];

function Reader({ name, read }: { name: string; read: (state: RootState) => unknown }) {
  useAppSelector(read);
  drawn.push(name);
  return null;
}

it('draws again only what reads the changed value', () => {
  render(
    <Provider store={store}>
      <Reader name="delta" read={({ Time }) => Time.delta} />
      <Reader name="now" read={({ Time }) => Time.now} />
      <Reader name="markers" read={({ NewMarker }) => NewMarker.feature} />
    </Provider>,
  );
  drawn.length = 0;

  act(() => void store.dispatch(Time.updateServerTime({ delta: 5 })));
  expect(drawn).toEqual(['delta']);
  act(() => void store.dispatch(NewMarker.updateNewFeature('labs', 1)));
  expect(drawn).toEqual(['delta', 'markers']);
});
