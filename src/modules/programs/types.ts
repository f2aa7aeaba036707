import type { Infer } from '@/core/schemas/schema';

import type { questionSchema } from './schemas';

export type Question = Infer<typeof questionSchema>;

/** `remarks` contains an answer that the patient has typed. `answer` contains the text of a selected choice. */
export type AnsweredQuestion = Question & { chosen_answer: { answer?: string; remarks?: string } };

export type PersonalDetails = {
  firstname?: string;
  middlename?: string;
  lastname?: string;
  birthdate?: string;
  /** 1 for female, 0 for male. */
  gender?: number;
  mobilenumber?: string;
  email?: string;
};

/** What the patient has entered to sign up for the glucose-sensor programme. Shown again after the sign-up. */
export type SignUp = PersonalDetails & { responses?: AnsweredQuestion[] };

/** `presentcondition` contains the codes of the patient's medical conditions. */
export type Profiling = { registrationcode: string; profilingdata: { presentcondition: number[] } };

/** A registration for the coaching programme Quorvela, or for its news. */
export type Registration = PersonalDetails &
  Profiling & { programcode: string; profileimage: string; tokens: string[] };
