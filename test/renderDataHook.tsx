import { renderHook } from '@testing-library/react';
import type { ComponentType, ReactNode } from 'react';
import { Provider } from 'react-redux';

import { nestProviders } from '@/core/nestProviders';
import { store } from '@/core/store/store';

type KeptData = { provider: ComponentType<{ children: ReactNode }> };

/**
 * Keeps data fresh as the app does, and gives as `current` what a screen reads of it:
 * `renderDataHook(() => AppointmentData.useValue(), TokenData, AppointmentData)`, from the outside in.
 */
export function renderDataHook<Value>(useData: () => Value, ...kept: KeptData[]) {
  const providers = kept.map(({ provider }) => provider);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{nestProviders(providers, children)}</Provider>
  );
  return renderHook(useData, { wrapper }).result;
}
