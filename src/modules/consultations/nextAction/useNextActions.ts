import { CommonActions, useNavigation } from '@react-navigation/native';

import { useOnePress } from '@/core/hooks/useOnePress';
import type { CallRecord } from '@/core/navigation/callRecord';
import { patiently } from '@/core/reading/untilItComes';
import { tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { visibleFilters } from '@/modules/directory/filters';
import { DirectoryData } from '@/modules/directory/provider/DirectoryData';
import { openResults } from '@/modules/directory/search/openResults';
import { getSurveyData } from '@/modules/feedback/service';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../routeNames';
import type { Consultation, ConsultedDoctor } from '../types';
import { chatOf, joinCall, openChat, visitRoute } from '../ways';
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

  const [viewSimilar, isSearching] = useOnePress(async () => {
    const specializations = await findSpecialties(usertag);
    if (!navigation.isFocused()) return;
    if (!specializations) {
      return tellError('Similar doctors could not be loaded. Please try again.', { target: subject.customSnackBarID });
    }
    const filters = { ...visibleFilters(store.getState().Booking.filters), specializations };
    openResults(filters, {}, { proposesSpecialty: true });
  });

  const [rateConsult, isOpeningSurvey] = useOnePress(async () => {
    const surveyid = data.surveyinfo?.surveyid ?? '';
    const survey =
      store.getState().Feedback.allSurveys[surveyid] ??
      (await patiently(() => getSurveyData(surveyid)).catch(() => undefined));
    if (!survey) tellError(Language.get('txt676'), { target: subject.customSnackBarID });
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
    const [name, params] = visitRoute({ ...data.expectedVisit, token: data.token });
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
