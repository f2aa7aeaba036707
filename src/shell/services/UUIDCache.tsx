import { useTimeout } from '@/core/hooks/timers';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

/** A sign-out resets the store twice. Without this delay, the second reset would remove the new id again. */
const delayMs = 2000;

/** Gives this installation an id, and a new one after each reset of the store. Renders nothing. */
export function UUIDCache() {
  const hasNoId = useAppSelector((state) => !state.System.uuid);
  useTimeout(delayMs, () => store.dispatch(System.updateUUID()), hasNoId);
  return null;
}
