import { isTakenByDoctor, type QueueRequest } from './tracker/QueueTracker';

const ordinalSuffixes = ['th', 'st', 'nd', 'rd'];

/** Converts 1 to "1st". */
export function getOrdinal(number: number): string {
  const endsWithTeen = /1[123]$/.test(`${number}`);
  const suffix = endsWithTeen ? 'th' : ordinalSuffixes[number % 10];
  return `${number}${suffix ?? 'th'}`;
}

export function getQueueText(
  queueRequest: QueueRequest | undefined,
  { isStatusOutdated }: { isStatusOutdated: boolean },
): string {
  if (isTakenByDoctor(queueRequest)) return 'It is now your turn';
  const patientsAhead = queueRequest?.pqeData?.numpatients;
  const isPlaceKnown = !isStatusOutdated && patientsAhead !== undefined && patientsAhead >= 0;
  if (!isPlaceKnown) return 'You are in the queue';
  if (patientsAhead === 0) return 'You are next in line';
  // The count starts after the patient who is next in line. So with 1 patient ahead, the place is "1st".
  return `You're currently ${getOrdinal(patientsAhead)} in line`;
}
