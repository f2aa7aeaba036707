import { useTimeout } from '@/core/hooks/timers';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

/** A sign-out resets the store twice, so wait for the second reset before creating the id. */
const creationDelayMs = 2000;

/** Creates the id of this installation, and a new id after each reset of the store. Renders nothing. */
export function UUIDCache() {
  const isIdMissing = useAppSelector((state) => !state.System.uuid);
  useTimeout(creationDelayMs, () => store.dispatch(System.updateUUID()), isIdMissing);
  return null;
}
