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

/** Returns functions that close the contact modal and open a screen of the baby's doctor. */
export function useContactLinks(token: string) {
  const navigation = useNavigation();
  const modal = useModal();
  const fetchDoctorProfile = useFetchDoctorProfile();
  const { doctor } = useDoctorFromToken(token);
  const patient = useBabies().babiesObj[token];
  const { generateAnalyticsApptsParams } = useBabyBookAnalytics();

  function logAndCloseModal(eventName: string) {
    babyBookEventLogger(eventName, generateAnalyticsApptsParams());
    modal.close();
  }

  function openChat() {
    if (!doctor || !patient) return;
    logAndCloseModal('contact_doctor_message');
    navigation.navigate(ChatScreens.ChatScreen, { selectedToken: token, doctor, patient }, { pop: true });
  }

  function openBookingForm() {
    logAndCloseModal('contact_doctor_book');
    const params = { formType: 'BookingAppointment', usertag: doctor?.usertag, _referrer } as const;
    navigation.navigate('FormScreen', params, { pop: true });
  }

  const [openProfile] = useAsyncAction(async () => {
    const doctorProfile = await fetchDoctorProfile(doctor?.usertag);
    if (!doctorProfile) return;
    logAndCloseModal('contact_doctor_profile');
    navigation.navigate(DirectoryScreenNames.DoctorProfile, { data: doctorProfile, _referrer }, { pop: true });
  });

  return { openChat, openBookingForm, openProfile };
}
