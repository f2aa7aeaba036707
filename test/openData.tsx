import { renderHook } from '@testing-library/react';
import type { ComponentType, ReactNode } from 'react';
import { Provider } from 'react-redux';

import { nest } from '@/core/nest';
import { store } from '@/core/store/store';

type KeptData = { provider: ComponentType<{ children: ReactNode }> };

/**
 * Keeps data fresh as the app does, and gives as `current` what a screen reads of it:
 * `openData(() => AppointmentData.useValue(), TokenData, AppointmentData)`, from the outside in.
 */
export function openData<Value>(useData: () => Value, ...kept: KeptData[]) {
  const providers = kept.map(({ provider }) => provider);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{nest(providers, children)}</Provider>
  );
  return renderHook(useData, { wrapper }).result;
}
