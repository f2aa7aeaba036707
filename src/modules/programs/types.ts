import type { Infer } from '@/core/schemas/schema';

import type { question } from './schemas';

export type Question = Infer<typeof question>;

export type Answer = Question & { chosen_answer: { answer?: string; remarks?: string } };

/** `gender` is 1 for female, 0 for male. */
export type Identity = {
  firstname?: string;
  middlename?: string;
  lastname?: string;
  birthdate?: string;
  gender?: number;
  mobilenumber?: string;
  email?: string;
};

/** Of a sign-up to the sensor programme, what its summary shows. */
export type SignUp = Identity & { responses?: Answer[] };

export type Profiling = { registrationcode: string; profilingdata: { presentcondition: number[] } };

export type Registration = Identity & Profiling & { programcode: string; profileimage: string; tokens: string[] };
