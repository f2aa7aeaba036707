import { useEffect } from 'react';

import { useAppActive } from '@/core/hooks/useForeground';
import { getPushPermission, onPushToken, registerDevice } from '@/platform/push';

import { registerFCMToAccount } from './registerFCMToAccount';

/** Keeps the account told where this phone can be reached, whenever the app is in front and may get messages. */
export function useDeviceRegistration(): void {
  const active = useAppActive();

  useEffect(() => {
    if (!active) return;
    void register();
    return onPushToken(register);
  }, [active]);
}

async function register(): Promise<void> {
  const status = await getPushPermission().catch(() => 0);
  if (status <= 0) return;
  await registerDevice().catch(() => {});
  registerFCMToAccount();
}
