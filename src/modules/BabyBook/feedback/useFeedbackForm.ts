import { useEffect, useEffectEvent, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useTimer } from '@/core/hooks/useTimer';
import { useScreenActions } from '@/core/navigation/useScreenActions';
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

/** How long the loading screen stays visible after a response or an error. */
const hideLoadingDelayMs = 1000;

const showFormMessage = (type: 'success' | 'error', message: string) =>
  showMessage({ type, message, pointerEvents: 'auto', fallbackToRoot: true });

/** The feedback form. Only the back end checks whether all required fields are filled. */
export function useFeedbackForm(source?: string) {
  const ownScreen = useScreenActions();
  const timer = useTimer();
  const form = useForm();
  const { selectedBabyToken: token } = useSelectedBaby();
  const [isLoadingScreenVisible, setIsLoadingScreenVisible] = useState(false);
  useLogScreenView(token, source);

  const [submit] = useAsyncAction(async () => {
    if (isLoadingScreenVisible) return;
    const formData: FormData<keyof typeof FieldNames> = form.formData;
    const { fieldScore, fieldMentionDoctor, fieldLikeMost, fieldImprove, fieldContactMe, ...otherFields } = formData;
    // If the form gets a new field that isn't sent, the compiler reports an error here.
    otherFields satisfies NoFields;
    const feedback: FeedbackBody = {
      token,
      mentionedToDoctor: fieldMentionDoctor?.value,
      rating: fieldScore?.value,
      mostLiked: fieldLikeMost?.value,
      improvementSuggestions: fieldImprove?.value,
      allowContact: fieldContactMe?.value ?? false,
    };
    const hasRequiredFields = feedback.rating != null && !!feedback.mentionedToDoctor;

    setIsLoadingScreenVisible(true);
    try {
      await BabyBookService.submitBabyBookFeedback(feedback);
      showFormMessage('success', 'Form has been submitted.');
      ownScreen.close();
    } catch {
      if (hasRequiredFields) showUnexpectedError();
      else showFormMessage('error', 'Unable to submit form. Please fill up all fields.');
    }
    timer.start(hideLoadingDelayMs, () => setIsLoadingScreenVisible(false));
  });

  return { form, submit, isLoadingScreenVisible };
}

function useLogScreenView(token: string, source?: string) {
  const { doctor } = useDoctorFromToken(token);
  const { consultation } = useBestLatestConsultation(token);
  const date = consultation?.appointmentdate || consultation?.date || null;
  const logScreenView = useEffectEvent(() =>
    babyBookEventLogger('babybook_feedback', { source, selectedDoctor: doctor?.usertag, date }),
  );
  useEffect(() => logScreenView(), []);
}
