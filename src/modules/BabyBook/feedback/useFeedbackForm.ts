import { useEffect, useEffectEvent, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useTimer } from '@/core/hooks/useTimer';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { showMessage } from '@/core/snackbar/showMessage';
import type { FormData } from '@/modules/forms/fieldKit/types';
import { useForm } from '@/modules/forms/fieldKit/useForm';
import type { NoFields } from '@/modules/forms/types';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { useBestLatestConsultation } from '@/modules/healthRecords/consultation/useBestLatestConsultation';
import { BabyBookService, type FeedbackBody } from '@/modules/healthRecords/service';

import { showUnexpectedError } from '../showUnexpectedError';

export const FieldNames = {
  fieldScore: 'fieldScore',
  fieldMentionDoctor: 'fieldMentionDoctor',
  fieldLikeMost: 'fieldLikeMost',
  fieldImprove: 'fieldImprove',
  fieldContactMe: 'fieldContactMe',
} as const;

const coverLingers = 1000;

const tell = (type: 'success' | 'error', message: string) =>
  showMessage({ type, message, pointerEvents: 'auto', fallbackToRoot: true });

/** The form checks nothing itself: whether the answers are complete is for the server to say. */
export function useFeedbackForm(source?: string) {
  const ownScreen = useOwnScreen();
  const timer = useTimer();
  const form = useForm();
  const { selectedBabyToken: token } = useSelectedBaby();
  const [isCovered, setCovered] = useState(false);
  useOpeningEvent(token, source);

  const [submit] = useAsyncAction(async () => {
    if (isCovered) return;
    const given: FormData<keyof typeof FieldNames> = form.formData;
    const { fieldScore, fieldMentionDoctor, fieldLikeMost, fieldImprove, fieldContactMe, ...unsent } = given;
    unsent satisfies NoFields;
    const feedback: FeedbackBody = {
      token,
      mentionedToDoctor: fieldMentionDoctor?.value,
      rating: fieldScore?.value,
      mostLiked: fieldLikeMost?.value,
      improvementSuggestions: fieldImprove?.value,
      allowContact: fieldContactMe?.value ?? false,
    };
    setCovered(true);
    try {
      await BabyBookService.submitBabyBookFeedback(feedback);
      tell('success', 'Form has been submitted.');
      ownScreen.close();
    } catch {
      if (feedback.rating != null && feedback.mentionedToDoctor) showUnexpectedError();
      else tell('error', 'Unable to submit form. Please fill up all fields.');
    }
    timer.start(coverLingers, () => setCovered(false));
  });

  return { form, submit, isCovered };
}

function useOpeningEvent(token: string, source?: string) {
  const { doctor } = useDoctorFromToken(token);
  const { consultation } = useBestLatestConsultation(token);
  const date = consultation?.appointmentdate || consultation?.date || null;
  const log = useEffectEvent(() =>
    babyBookEventLogger('babybook_feedback', { source, selectedDoctor: doctor?.usertag, date }),
  );
  useEffect(() => log(), []);
}
