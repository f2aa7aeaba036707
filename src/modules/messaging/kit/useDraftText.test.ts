import { installFakeClock } from '@test/clock';
import { setPageVisibility } from '@test/setPageVisibility';
import { act, renderHook } from '@testing-library/react';

import { openStorage } from '@/platform/storage';

import { useDraftText } from './useDraftText';

it('saves the text as soon as the app is hidden, because timers may not run after that', async () => {
  installFakeClock();
  const { result } = renderHook(() => useDraftText('record 1', false));
  const setText = (text: string) => act(() => result.current[1](text));
  const getSavedForms = () => openStorage('state').get('Form');
  setText('Can I take both?');
  await setPageVisibility('hidden');
  expect(getSavedForms()).toContain('Can I take both?');
  await setPageVisibility('visible');
  setText('');
  await setPageVisibility('hidden');
  expect(getSavedForms()).not.toContain('Can I take both?');
});
