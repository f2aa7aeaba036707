import { getServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';

/** Asks for the server's time unless it is known. Without an answer the phone's clock has to do. */
export async function learnServerTime(): Promise<void> {
  if (store.getState().Time.delta == null) await getServerTime().catch(() => {});
}
