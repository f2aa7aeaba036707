import { useCallback, useRef } from 'react';

import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getPartnerData } from './service';

/** The known partners, and how to ask for them: in vain only so many times. */
export function useFetchPartnerData(attempts = 3) {
  const partners = useAppSelector((state) => state.Partner.partners);
  const left = useRef(attempts);
  const isLoading = useRef(false);

  /** Does nothing where there are some already, unless by force. */
  const load = useCallback((force = false) => {
    const isWanted = force || !store.getState().Partner.partners.length;
    if (!isWanted || isLoading.current || left.current <= 0) return;
    isLoading.current = true;
    left.current -= 1;
    getPartnerData(
      {
        any: () => {
          isLoading.current = false;
        },
      },
      true,
    );
  }, []);
  return { partners, load };
}
