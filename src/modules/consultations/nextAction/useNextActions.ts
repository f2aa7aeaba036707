import { CommonActions, useNavigation } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { CallRecord } from '@/core/navigation/callRecord';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { visibleFilters } from '@/modules/directory/filters';
import { DirectoryData } from '@/modules/directory/provider/DirectoryData';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getSurveyData } from '@/modules/feedback/service';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';
import { Language } from '@/texts/Language';

import { chatOf, getConsultationRoute, joinCall, openChat } from '../navigation';
import { ScreenNames } from '../routeNames';
import type { Consultation, ConsultedDoctor } from '../types';
import type { ButtonKey } from './buttons';

export type Subject = {
  data: Consultation;
  activeCalls?: CallRecord;
  doctorData?: ConsultedDoctor;
  patientData?: AnyPerson;
  /** Names the row's own place for messages. */
  customSnackBarID?: string;
  navigateToDetails?: () => void;
  takeScreenshot?: () => void;
};

/** What each button does. Those without an action only tell what the consultation's own screen offers. */
export function useNextActions(subject: Subject) {
  const { data, doctorData, patientData } = subject;
  const navigation = useNavigation();
  const findSpecialties = DirectoryData.useValue((value) => value.func__GetDoctorSpecializations);
  const usertag = doctorData?.usertag || doctorData?.profiletag || data.usertag || '';

  const [viewSimilar, isSearching] = useAsyncAction(async () => {
    const specializations = await findSpecialties(usertag);
    if (!navigation.isFocused()) return;
    if (!specializations) {
      return showError('Similar doctors could not be loaded. Please try again.', { target: subject.customSnackBarID });
    }
    const filters = { ...visibleFilters(store.getState().Booking.filters), specializations };
    openSearchResults(filters, {}, { proposesSpecialty: true });
  });

  const [rateConsult, isOpeningSurvey] = useAsyncAction(async () => {
    const surveyid = data.surveyinfo?.surveyid ?? '';
    const survey =
      store.getState().Feedback.allSurveys[surveyid] ??
      (await retryWithTimeout(() => getSurveyData(surveyid)).catch(() => undefined));
    if (!survey) showError(Language.get('txt676'), { target: subject.customSnackBarID });
    else if (navigation.isFocused()) {
      navigation.navigate('Modal__ConfirmConsultDone', {
        data: survey,
        surveyid,
        source: 'Flow__Doctors/Appointments',
      });
    }
  });

  const message = () => openChat(chatOf(data, doctorData, patientData));
  const book = () =>
    navigation.dispatch(
      CommonActions.navigate('FormScreen', { usertag, formType: 'BookingAppointment' }, { pop: true }),
    );

  const viewExpected = () => {
    const [name, params] = getConsultationRoute({ ...data.originalAppointment, token: data.token });
    navigation.dispatch(CommonActions.navigate(name, params, { pop: true }));
  };

  const actions: { [Key in ButtonKey]?: () => void } = {
    viewSimilar,
    viewExpected,
    rateConsult,
    confirmAppointment: subject.navigateToDetails,
    saveScreenshot: subject.takeScreenshot,
    messageDoctor: message,
    messageDoctorSecondary: message,
    bookAgain: book,
    bookFollowup: book,
    returnToCall: () => joinCall(data.callInfo ?? subject.activeCalls),
    confirmInvite: () => navigation.navigate(ScreenNames.BookingInvite, { invitetoken: data.invitetoken ?? '' }),
    viewFiles: () => navigation.navigate('Tabbed/Files', { currentState: 'ALLFILES' }),
  };
  const busy: { [Key in ButtonKey]?: boolean } = { viewSimilar: isSearching, rateConsult: isOpeningSurvey };
  return { actions, busy };
}
