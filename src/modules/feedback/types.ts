import type { ReactNode } from 'react';

/** A row of stars with its question. `starRating` is the number of stars that the patient has given. */
export type Rating = {
  id?: string;
  description?: ReactNode;
  /** The highest possible rating. 5 by default. */
  numberOfStars?: number;
  starRating?: number | null;
};

export type RatedDoctor = { id?: string; name?: string; avatar?: string; gender?: string | number };

export type OrderAnswers = { orderrating: number; orderimprove: number[]; orderopenfeedback: string };

export type ConsultationAnswers = {
  consultexperience: number;
  /** Missing for an in-person consultation. */
  callquality?: number;
  describedoctor: number[];
  consultopenfeedback: string;
  consultimprove: number[];
  consultimproveothers: string;
};

/** The answers to the survey about a consultation that didn't take place. */
export type MissedConsultationAnswers = {
  consultationincompletereason?: number;
  consultincompleteimprove: number[];
  consultincompleteimproveopenfeedback: string;
  notattend: number[];
  notattendopenfeedback: string;
};

export type SurveyAnswers = OrderAnswers | ConsultationAnswers | MissedConsultationAnswers;

/** The value of each form item by its id: a text, a list of star ratings, or the ids of the ticked options. */
export type FormDraft = Record<string, string | (string | number | null)[] | undefined>;
