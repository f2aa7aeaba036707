import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { DEFAULT_RESPONSE_ID } from '../constants';
import { BabyBookService } from '../service';
import type { HealthResponse } from './replies';

/** The first that is given counts: a questionnaire's own id, its appointment, or the baby whose latest it is. */
type Wanted = { responseid?: string; pqeid?: string; token?: string };

async function fetchResponse({ responseid, pqeid, token = '' }: Wanted) {
  if (!responseid)
    return pqeid ? BabyBookService.getHealthUpdateFormByPqeid(pqeid) : BabyBookService.getLatestHealthUpdateForm(token);
  const { result, data } = await BabyBookService.getHealthUpdateFormByID(responseid);
  if (result !== 1) throw new Error('The questionnaire was refused.');
  return data;
}

/** Fetches a questionnaire whenever the screen comes to the front. A failure keeps what was known of the same one. */
export function useHealthResponse({ responseid, pqeid, token }: Wanted, delay = 0) {
  const key = responseid || pqeid || token;
  const [known, setKnown] = useState<{ key?: string; response?: HealthResponse; hasFailed?: boolean }>({});

  useFocusEffect(
    useCallback(() => {
      if (!key) return;
      let isOld = false;
      const load = () =>
        fetchResponse({ responseid, pqeid, token }).then(
          (response) => isOld || setKnown({ key, response }),
          () => isOld || setKnown((before) => ({ ...(before.key === key && before), key, hasFailed: true })),
        );
      const timer = setTimeout(load, delay);
      return () => {
        isOld = true;
        clearTimeout(timer);
      };
    }, [key, responseid, pqeid, token, delay]),
  );

  const { response, hasFailed } = known.key === key ? known : { response: undefined, hasFailed: false };
  return { response, hasFailed };
}

/** From 0 to 1. */
export const useHealthUpdateProgress = (responseid?: string): number =>
  useAppSelector((state) => state.HealthUpdate.progress[responseid || DEFAULT_RESPONSE_ID] ?? 0);
