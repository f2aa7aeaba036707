import { doctorNameCreator } from '@/modules/queueTokens/people/doctorName';
import type { Doctor } from '@/modules/queueTokens/types';

/** Returns the name with the title "Dr.". Returns an empty text if there is no doctor. */
export const formatDoctorName = (doctor?: Doctor): string =>
  doctorNameCreator(doctor?.displayname || doctor?.name, doctor?.provider);
