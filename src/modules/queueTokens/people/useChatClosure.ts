import { useAppSelector } from '@/core/store/useAppSelector';

import { isDoctorDeleted } from './isDoctorDeleted';

export type ChatClosure = 'merged' | 'ended';

/**
 * Returns why the patient can't send messages for a patient record (a patient's data at one doctor): 'merged' if the
 * clinic has merged or archived the record, 'ended' if the doctor has blocked messages or was deleted. Returns
 * `undefined` if the chat is open.
 */
export function useChatClosure(token: string, doctor?: { status?: string }): ChatClosure | undefined {
  const isMerged = useAppSelector((state) => token in state.DoctorPatientsList.merged);
  const isBlocked = useAppSelector((state) => Boolean(state.DoctorPatientsList.blocking[token]?.blockmessage));
  if (isMerged) return 'merged';
  if (isBlocked || isDoctorDeleted(doctor)) return 'ended';
  return undefined;
}
