import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { allowEmpty, path } from '@/core/requests/path';
import { ShareProfile } from '@/modules/doctors/constants';
import type { RecommendationSettingsFactory } from '@/modules/modals/recommendation/types';
import { Language } from '@/texts/Language';

import { navigateToAppointments as leaveSurvey } from '../leaveFeedback';
import { shouldPromptStoreReview as promptStoreReview } from '../storeReview';

/** At the end of a survey with a good rating, asks the patient to recommend the doctor to others. */
export const DoctorRecommendation: RecommendationSettingsFactory<'Doctor/Recommendation'> = (screen) => {
  const { doctorData } = screen.params;
  // Without a doctor, the modal closes immediately. Until then, `ready: false` hides its content.
  if (!doctorData) return { defaultData: { ready: false }, didMount: () => screen.close() };

  const { id, name: doctorName = '', avatar, gender } = doctorData;
  // If only the doctor's id is missing, the modal still opens. Without `allowEmpty`, `path` would throw an error.
  const profileURL = ShareProfile.url + path`${allowEmpty(id)}`;
  const message = `I just had a great experience with my doctor. If you are looking for a doctor, book a consultation with Dr. ${doctorName} through Tessaline! #WeHealAsOne ${profileURL}`;
  return {
    defaultData: { shareDataObj: { message, url: profileURL } },
    getTitle: () => (
      <Text role="heading" xClass="textCenter">
        {Language.get('txt671', { strings: [doctorName] })}
      </Text>
    ),
    imageComponent: () => (
      <View style={styles.frame}>
        <DoctorAvatar avatar_url={avatar} gender={gender} style={styles.avatar} />
      </View>
    ),
    backHandler: () => {
      void promptStoreReview();
      leaveSurvey();
    },
  };
};

const styles = StyleSheet.create({
  frame: {
    alignSelf: 'center',
    marginTop: -20,
    borderRadius: 60,
    borderWidth: 4,
    borderColor: 'white',
    backgroundColor: 'white',
  },
  avatar: { width: 60, height: 60, borderRadius: 60 },
});
