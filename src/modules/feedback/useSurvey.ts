import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getSurveyData } from './service';

/** What the patient is asked about an order, with the answer that may have been given already. */
export function useSurvey(surveyid = '') {
  const survey = useAppSelector((state) => state.Feedback.allSurveys[surveyid]);
  const { isBusy } = useRead(() => getSurveyData(surveyid), [surveyid], { enabled: !!surveyid });
  return { survey, isBusy };
}
