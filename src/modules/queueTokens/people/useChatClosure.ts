import { useAppSelector } from '@/core/store/useAppSelector';

import { isDoctorDeleted } from './isDoctorDeleted';

export type Closure = 'merged' | 'ended';

/** Why a clinic takes no more messages for a record, if so: it is merged or archived, or the doctor has ended them or left. */
export function useChatClosure(token: string, doctor?: { status?: string }): Closure | undefined {
  const isMerged = useAppSelector((state) => token in state.DoctorPatientsList.merged);
  const isBlocked = useAppSelector((state) => Boolean(state.DoctorPatientsList.blocking[token]?.blockmessage));
  if (isMerged) return 'merged';
  return isBlocked || isDoctorDeleted(doctor) ? 'ended' : undefined;
}
