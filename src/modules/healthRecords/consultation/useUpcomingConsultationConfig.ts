import { useNavigation } from '@react-navigation/native';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dayDateShortHandFormat, timeFormat } from '@/core/dates/patterns';
import { formatVisitTime, toPhil } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { ScreenNames } from '@/modules/BabyBook/routeNames';
import { ScreenNames as ConsultationScreens } from '@/modules/consultations/routeNames';
import { useActiveCalls } from '@/modules/consultations/selectors';

import { useDoctorFromToken } from '../babies/useDoctorFromToken';
import { BabyBook } from '../babyBookSlice';
import { getStatusConfig } from './badge';

type Props = { token: string; appointment?: AppointmentRecord | null };

/** All that a panel shows of a baby's consultation, and where a press leads. */
export function useUpcomingConsultationConfig({ token, appointment }: Props) {
  const navigation = useNavigation();
  const { doctor } = useDoctorFromToken(token);
  const { status, date, appointmentdate, starttime, invitetoken, pqeid } = appointment ?? {};
  const hasOngoingCall = Boolean(useActiveCalls(token, status));
  const day = toPhil(appointmentdate || date, dayDateShortHandFormat);

  function navigateToConsultationDetails() {
    if (!appointment) return;
    if (invitetoken) return navigation.navigate(ConsultationScreens.BookingInvite, { invitetoken });
    if (pqeid && status === 'Complete') {
      store.dispatch(BabyBook.setLastAppointmentPQEID(pqeid));
      return navigation.navigate(ScreenNames.profileLastConsultationSummary, { token, pqeid });
    }
    if (appointment._computedEventType === 'now')
      return navigation.navigate(ConsultationScreens.ConsultationEventTypeNow, { token, isBabyBook: true });
    navigation.navigate(ConsultationScreens.ConsultationDetails, { usertag: doctor?.usertag ?? '', data: appointment });
  }

  return {
    doctor,
    hasOngoingCall,
    isAppointmentCompleted: status === 'Complete',
    isAppointmentNearing: toInstant(date ?? '').diff(getCurrentTime(), 'day') <= 2,
    appointmentDateString: day ? `${day} ${formatVisitTime(starttime, timeFormat)}`.trim() : 'N/A',
    ...getStatusConfig(hasOngoingCall, appointment),
    navigateToConsultationDetails,
  };
}
