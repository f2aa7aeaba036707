import type { ReactNode } from 'react';

import { NotLoadedLine } from '@/components/widgets/notes/NotLoaded';

import { useBabies } from '../babies/useBabies';
import type { HealthResponse } from '../healthUpdate/replies';
import { useHealthResponse } from '../healthUpdate/useHealthResponse';

type Props = {
  token?: string;
  pqeid?: string;
  /** Stands above once it is known whether there are questions: it may say that all is set. */
  heading?: ReactNode;
  children: (found: { responseid: string; healthFormData: HealthResponse }) => ReactNode;
};

/** Draws its content if the appointment has a questionnaire; without a `pqeid`, the baby's latest. */
export function HealthUpdateConditionalRender({ token, pqeid, heading, children }: Props) {
  const { hasBabies } = useBabies();
  const { response, isKnown, hasFailed, refresh } = useHealthResponse(hasBabies ? { token, pqeid } : {});
  if (hasFailed) return <NotLoadedLine what="The doctor's questions" onRetry={refresh} />;
  return (
    <>
      {isKnown && heading}
      {response && children({ responseid: response.responseid, healthFormData: response })}
    </>
  );
}
