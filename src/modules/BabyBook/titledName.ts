import { doctorNameCreator } from '@/modules/queueTokens/people/doctorName';
import type { Doctor } from '@/modules/queueTokens/types';

export const titledName = (doctor?: Doctor): string =>
  doctorNameCreator(doctor?.displayname || doctor?.name, doctor?.provider);
