import { useNavigation } from '@react-navigation/native';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dayDateShortHandFormat, timeFormat } from '@/core/dates/patterns';
import { formatAppointmentTime, toPhil } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { ScreenNames } from '@/modules/BabyBook/routeNames';
import { ScreenNames as ConsultationScreens } from '@/modules/consultations/routeNames';
import { useActiveCalls } from '@/modules/consultations/selectors';

import { useDoctorFromToken } from '../babies/useDoctorFromToken';
import { BabyBook } from '../babyBookSlice';
import { getStatusConfig } from './statusBadges';

type Options = { token: string; appointment?: AppointmentRecord | null };

const maxDaysUntilNearing = 2;

/** Returns the texts and the badge for an appointment, and a function that opens its screen. */
export function useUpcomingConsultationConfig({ token, appointment }: Options) {
  const navigation = useNavigation();
  const { doctor } = useDoctorFromToken(token);
  const { status, date, appointmentdate, starttime, invitetoken, pqeid } = appointment ?? {};
  const hasOngoingCall = Boolean(useActiveCalls(token, status));
  const isAppointmentCompleted = status === 'Complete';
  const daysUntilAppointment = toInstant(date ?? '').diff(getCurrentTime(), 'day');
  const dayText = toPhil(appointmentdate || date, dayDateShortHandFormat);
  const timeText = formatAppointmentTime(starttime, timeFormat);

  function navigateToConsultationDetails() {
    if (!appointment) return;
    if (invitetoken) return navigation.navigate(ConsultationScreens.BookingInvite, { invitetoken });
    if (pqeid && isAppointmentCompleted) {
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
    isAppointmentCompleted,
    isAppointmentNearing: daysUntilAppointment <= maxDaysUntilNearing,
    appointmentDateString: dayText ? `${dayText} ${timeText}`.trim() : 'N/A',
    ...getStatusConfig(hasOngoingCall, appointment),
    navigateToConsultationDetails,
  };
}
