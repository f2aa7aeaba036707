import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { allowEmpty, path } from '@/core/requests/path';
import { ShareProfile } from '@/modules/doctors/constants';
import type { RecommendationModifier } from '@/modules/modals/recommendation/types';
import { Language } from '@/texts/Language';

import { navigateToAppointments } from '../outcomes';
import { shouldPromptStoreReview } from '../storeReview';

export const DoctorRecommendation: RecommendationModifier<'Doctor/Recommendation'> = (host) => {
  const { doctorData } = host.params;
  if (!doctorData) return { defaultData: { ready: false }, didMount: () => host.close() };

  const { id, name = '', avatar, gender } = doctorData;
  const url = ShareProfile.url + path`${allowEmpty(id)}`;
  const message = `I just had a great experience with my doctor. If you are looking for a doctor, book a consultation with Dr. ${name} through Tessaline! #WeHealAsOne ${url}`;
  return {
    defaultData: { shareDataObj: { message, url } },
    getTitle: () => (
      <Text role="heading" xClass="textCenter">
        {Language.get('txt671', { strings: [name] })}
      </Text>
    ),
    imageComponent: () => (
      <View style={styles.frame}>
        <DoctorAvatar avatar_url={avatar} gender={gender} style={styles.avatar} />
      </View>
    ),
    backHandler: () => {
      void shouldPromptStoreReview();
      navigateToAppointments();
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
