import { useNavigation } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useModal } from '@/core/modalStack/contexts';
import { DirectoryScreenNames } from '@/core/screenNames';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useBabies } from '@/modules/healthRecords/babies/useBabies';
import { useDoctorFromToken } from '@/modules/healthRecords/babies/useDoctorFromToken';
import { ScreenNames as ChatScreens } from '@/modules/messaging/routeNames';

import { useFetchDoctorProfile } from '../../../useFetchDoctorProfile';

const _referrer = 'BabyBook';

export function useContactLinks(token: string) {
  const navigation = useNavigation();
  const modal = useModal();
  const findProfile = useFetchDoctorProfile();
  const { doctor } = useDoctorFromToken(token);
  const patient = useBabies().babiesObj[token];
  const { generateAnalyticsApptsParams } = useBabyBookAnalytics();

  function leaveFor(event: string) {
    babyBookEventLogger(event, generateAnalyticsApptsParams());
    modal.close();
  }

  function viewMessages() {
    if (!doctor || !patient) return;
    leaveFor('contact_doctor_message');
    navigation.navigate(ChatScreens.ChatScreen, { selectedToken: token, doctor, patient }, { pop: true });
  }

  function book() {
    leaveFor('contact_doctor_book');
    const params = { formType: 'BookingAppointment', usertag: doctor?.usertag, _referrer } as const;
    navigation.navigate('FormScreen', params, { pop: true });
  }

  const [viewProfile] = useAsyncAction(async () => {
    const data = await findProfile(doctor?.usertag);
    if (!data) return;
    leaveFor('contact_doctor_profile');
    navigation.navigate(DirectoryScreenNames.DoctorProfile, { data, _referrer }, { pop: true });
  });

  return { viewMessages, book, viewProfile };
}
