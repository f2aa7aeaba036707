import { isTaken, type RequestRecord } from './tracker/Tracker';

export function getOrdinal(number: number): string {
  const ending = /1[123]$/.test(`${number}`) ? undefined : [undefined, 'st', 'nd', 'rd'][number % 10];
  return `${number}${ending ?? 'th'}`;
}

export function queueLine(record?: RequestRecord, isOld = false): string {
  const ahead = isOld ? undefined : record?.pqeData?.numpatients;
  if (isTaken(record)) return 'It is now your turn';
  if (ahead === 0) return 'You are next in line';
  return ahead && ahead > 0 ? `You're currently ${getOrdinal(ahead)} in line` : 'You are in the queue';
}
