import type { ReactNode } from 'react';

/** One row of stars; it has five unless it says otherwise. */
export type Rating = { id?: string; description?: ReactNode; numberOfStars?: number; starRating?: number | null };

export type RatedDoctor = { id?: string; name?: string; avatar?: string; gender?: string | number };

export type OrderAnswer = { orderrating: number; orderimprove: number[]; orderopenfeedback: string };

export type ConsultationAnswer = {
  consultexperience: number;
  /** Only of an online consultation. */
  callquality?: number;
  describedoctor: number[];
  consultopenfeedback: string;
  consultimprove: number[];
  consultimproveothers: string;
};

export type MissedAnswer = {
  consultationincompletereason?: number;
  consultincompleteimprove: number[];
  consultincompleteimproveopenfeedback: string;
  notattend: number[];
  notattendopenfeedback: string;
};

export type SurveyAnswer = OrderAnswer | ConsultationAnswer | MissedAnswer;

/** What was entered in a form, by item: a text, the stars of each row, or the ids of the ticked options. */
export type FormDraft = Record<string, string | (string | number | null)[] | undefined>;
