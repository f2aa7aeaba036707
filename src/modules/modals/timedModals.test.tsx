import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { act, fireEvent, screen } from '@testing-library/react';

import { store } from '@/core/store/store';

const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));
const pressButton = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const pressBackground = () => fireEvent.click(screen.getByTestId('besideModal'));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('lets the patient close the activity indicator only after ten seconds', () => {
  openRoute('Modal__ActivityIndicator', { allowExitAfter: 0 });
  advanceTime(9999);
  fireEvent.keyUp(document.body, { key: 'Escape' });
  pressBackground();
  expect(screen.queryByRole('button')).not.toBeInTheDocument();
  advanceTime(1);
  pressButton('Exit');
  expect(getOpenRouteNames()).toEqual(['Start']);
});

it('lets the patient skip an advertisement after four seconds, and stores that', () => {
  openRoute('Modal__Advertisement', { advertisementID: 'poster' });
  advanceTime(3000);
  pressButton('Skip in... 1');
  pressBackground();
  advanceTime(1000);
  pressButton('SKIP');
  expect(getOpenRouteNames()).toEqual(['Start']);
  expect(store.getState().System.settings.poster).toMatch(/Z$/);
});
