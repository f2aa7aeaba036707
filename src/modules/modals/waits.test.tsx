import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { act, fireEvent, screen } from '@testing-library/react';

import { store } from '@/core/store/store';

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));
const touch = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('offers a way out of the cover only after ten seconds', () => {
  openRoute('Modal__ActivityIndicator', { allowExitAfter: 0 });
  pass(9999);
  fireEvent.keyUp(document.body, { key: 'Escape' });
  fireEvent.click(screen.getByTestId('besideModal'));
  expect(screen.queryByRole('button')).not.toBeInTheDocument();
  pass(1);
  touch('Exit');
  expect(openRouteNames()).toEqual(['Start']);
});

it('lets an advertisement be skipped after four seconds, and notes that', () => {
  openRoute('Modal__Advertisement', { advertisementID: 'poster' });
  pass(3000);
  touch('Skip in... 1');
  fireEvent.click(screen.getByTestId('besideModal'));
  pass(1000);
  touch('SKIP');
  expect(openRouteNames()).toEqual(['Start']);
  expect(store.getState().System.settings.poster).toMatch(/Z$/);
});
