import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getSurveyData } from './service';

/** Returns the stored survey, and fetches the latest version. */
export function useSurvey(surveyid = '') {
  const survey = useAppSelector((state) => state.Feedback.allSurveys[surveyid]);
  const { isBusy } = useQuery(() => getSurveyData(surveyid), [surveyid], { enabled: !!surveyid });
  return { survey, isBusy };
}
