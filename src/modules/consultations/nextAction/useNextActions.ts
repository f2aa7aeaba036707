import { CommonActions, useNavigation } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { CallRecord } from '@/core/navigation/callRecord';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { omitHiddenFilters } from '@/modules/directory/filters';
import { DirectoryData } from '@/modules/directory/provider/DirectoryData';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getSurveyData } from '@/modules/feedback/service';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';
import { Language } from '@/texts/Language';

import { getChatParams, getConsultationRoute, joinCall, openChat } from '../navigation';
import { ScreenNames } from '../routeNames';
import type { Consultation, ConsultedDoctor } from '../types';
import type { ButtonKey } from './buttons';

export type NextActionsProps = {
  data: Consultation;
  activeCalls?: CallRecord;
  doctorData?: ConsultedDoctor;
  patientData?: AnyPerson;
  /** The `id` of the `SnackbarConsumer` that shows the messages. */
  customSnackBarID?: string;
  navigateToDetails?: () => void;
  takeScreenshot?: () => void;
};

/**
 * Returns what the buttons do, and which buttons are loading. If a button isn't in `actions`, such as "Pay Now", the
 * caller opens the consultation's details.
 */
export function useNextActions(props: NextActionsProps) {
  const { data: consultation, activeCalls: activeCall, doctorData, patientData } = props;
  const navigation = useNavigation();
  const doctorTag = doctorData?.usertag || doctorData?.profiletag || consultation.usertag || '';
  const [findSimilarDoctors, isSearching] = useSimilarDoctorsSearch(doctorTag, props.customSnackBarID);
  const [rateConsult, isOpeningSurvey] = useRateConsult(consultation, props.customSnackBarID);

  const messageDoctor = () => openChat(getChatParams(consultation, doctorData, patientData));
  const bookDoctor = () => {
    const formParams = { usertag: doctorTag, formType: 'BookingAppointment' };
    navigation.dispatch(CommonActions.navigate('FormScreen', formParams, { pop: true }));
  };
  const viewOriginal = () => {
    const originalAppointment = { ...consultation.originalAppointment, token: consultation.token };
    const [routeName, routeParams] = getConsultationRoute(originalAppointment);
    navigation.dispatch(CommonActions.navigate(routeName, routeParams, { pop: true }));
  };

  const actions: { [Key in ButtonKey]?: () => void } = {
    viewSimilar: findSimilarDoctors,
    viewOriginal,
    rateConsult,
    confirmAppointment: props.navigateToDetails,
    saveScreenshot: props.takeScreenshot,
    messageDoctor,
    messageDoctorSecondary: messageDoctor,
    bookAgain: bookDoctor,
    bookFollowup: bookDoctor,
    returnToCall: () => joinCall(consultation.callInfo ?? activeCall),
    confirmInvite: () =>
      navigation.navigate(ScreenNames.BookingInvite, { invitetoken: consultation.invitetoken ?? '' }),
    viewFiles: () => navigation.navigate('Tabbed/Files', { currentState: 'ALLFILES' }),
  };
  const loadingStates: { [Key in ButtonKey]?: boolean } = { viewSimilar: isSearching, rateConsult: isOpeningSurvey };
  return { actions, loadingStates };
}

function useSimilarDoctorsSearch(doctorTag: string, snackbarId?: string) {
  const navigation = useNavigation();
  const fetchSpecializations = DirectoryData.useValue((directory) => directory.func__GetDoctorSpecializations);
  return useAsyncAction(async () => {
    const specializations = await fetchSpecializations(doctorTag);
    if (!navigation.isFocused()) return;
    if (!specializations) {
      showError('Similar doctors could not be loaded. Please try again.', { target: snackbarId });
      return;
    }
    const filtersVisibleToPatient = omitHiddenFilters(store.getState().Booking.filters);
    const filters = { ...filtersVisibleToPatient, specializations };
    const routeParams = {};
    openSearchResults(filters, routeParams, { isSpecialtyChosenByApp: true });
  });
}

function useRateConsult({ surveyinfo }: Consultation, snackbarId?: string) {
  const navigation = useNavigation();
  return useAsyncAction(async () => {
    const surveyid = surveyinfo?.surveyid ?? '';
    const storedSurvey = store.getState().Feedback.allSurveys[surveyid];
    const survey = storedSurvey ?? (await fetchSurvey(surveyid));
    if (!survey) {
      showError(Language.get('txt676'), { target: snackbarId });
      return;
    }
    if (!navigation.isFocused()) return;
    const modalParams = { data: survey, surveyid, source: 'Flow__Doctors/Appointments' } as const;
    navigation.navigate('Modal__ConfirmConsultDone', modalParams);
  });
}

const fetchSurvey = (surveyid: string) => retryWithTimeout(() => getSurveyData(surveyid)).catch(() => undefined);
