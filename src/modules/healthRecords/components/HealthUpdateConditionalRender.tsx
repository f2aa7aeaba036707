import type { ReactNode } from 'react';

import { useBabies } from '../babies/useBabies';
import type { HealthResponse } from '../healthUpdate/replies';
import { useHealthResponse } from '../healthUpdate/useHealthResponse';

type Props = {
  token?: string;
  pqeid?: string;
  children: (found: { responseid: string; healthFormData: HealthResponse }) => ReactNode;
};

/** Draws its content once the appointment's questionnaire is found; without a `pqeid`, the baby's latest. */
export function HealthUpdateConditionalRender({ token, pqeid, children }: Props) {
  const { hasBabies } = useBabies();
  const { response } = useHealthResponse(hasBabies ? { token, pqeid } : {});
  return response ? children({ responseid: response.responseid, healthFormData: response }) : null;
}
