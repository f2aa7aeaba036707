import { useTimeout } from '@/core/hooks/timers';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

/** A sign-out empties the store twice, and would take an id that was made in between. */
const delay = 2000;

/** Names this installation, anew after each reset of the store; draws nothing. */
export function UUIDCache() {
  const isNameless = useAppSelector((state) => !state.System.uuid);
  useTimeout(delay, () => store.dispatch(System.updateUUID()), isNameless);
  return null;
}
