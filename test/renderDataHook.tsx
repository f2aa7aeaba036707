import { renderHook } from '@testing-library/react';
import type { ComponentType, ReactNode } from 'react';
import { Provider } from 'react-redux';

import { nestProviders } from '@/core/nestProviders';
import { store } from '@/core/store/store';

type DataProvider = { provider: ComponentType<{ children: ReactNode }> };

/**
 * Runs a hook inside the given data providers, the outermost first:
 * `renderDataHook(() => AppointmentData.useValue(), TokenData, AppointmentData)`.
 * The field `current` of the result is the hook's latest value.
 */
export function renderDataHook<Value>(useData: () => Value, ...dataProviders: DataProvider[]) {
  const providers = dataProviders.map(({ provider }) => provider);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{nestProviders(providers, children)}</Provider>
  );
  return renderHook(useData, { wrapper }).result;
}
