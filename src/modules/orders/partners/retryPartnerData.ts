import type { RetryAction } from '@/modules/modals/notices/types';

import { getPartnerData } from './service';

/** Always asks the server: what is stored was found empty, however fresh it is. */
export const retryPartnerData: RetryAction = (callbacks) =>
  getPartnerData(
    {
      success: (partners) => (partners.length ? callbacks.success() : callbacks.catch('NO_DATA')),
      catch: callbacks.catch,
    },
    true,
  );
