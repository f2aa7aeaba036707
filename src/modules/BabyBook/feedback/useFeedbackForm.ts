import { useEffect, useEffectEvent, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useTimer } from '@/core/hooks/useTimer';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { showMessage } from '@/core/snackbar/showMessage';
import type { FieldStates } from '@/modules/forms/fieldKit/types';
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
export function useFeedbackForm(analyticsSource?: string) {
  const screenActions = useScreenActions();
  const loadingScreenTimer = useTimer();
  const form = useForm();
  const { selectedBabyToken: token } = useSelectedBaby();
  const [isLoadingScreenVisible, setIsLoadingScreenVisible] = useState(false);
  useLogScreenView(token, analyticsSource);

  const [submit] = useAsyncAction(async () => {
    if (isLoadingScreenVisible) return;
    const formData: FieldStates<keyof typeof FieldNames> = form.formData;
    const { fieldScore, fieldMentionDoctor, fieldLikeMost, fieldImprove, fieldContactMe, ...unsentFields } = formData;
    // If the form gets a new field that isn't sent, the compiler reports an error here.
    unsentFields satisfies NoFields;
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
      screenActions.close();
    } catch {
      if (hasRequiredFields) showUnexpectedError();
      else showFormMessage('error', 'Unable to submit form. Please fill up all fields.');
    }
    loadingScreenTimer.start(hideLoadingDelayMs, () => setIsLoadingScreenVisible(false));
  });

  return { form, submit, isLoadingScreenVisible };
}

function useLogScreenView(token: string, analyticsSource?: string) {
  const { doctor } = useDoctorFromToken(token);
  const { consultation } = useBestLatestConsultation(token);
  const date = consultation?.appointmentdate || consultation?.date || null;
  const logScreenView = useEffectEvent(() =>
    babyBookEventLogger('babybook_feedback', { source: analyticsSource, selectedDoctor: doctor?.usertag, date }),
  );
  useEffect(() => logScreenView(), []);
}
