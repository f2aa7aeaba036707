import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { useTimer } from '@/core/hooks/useTimer';
import { tellError } from '@/core/snackbar/tell';
import { namesCombinerArgs } from '@/core/text';
import { findDoctor } from '@/modules/directory/service';

import { DefaultBubble } from '../kit/DefaultBubble';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';
import { referralPayload, referralSentence } from './invitations';
import { BubbleButton } from './parts';

export function BubbleReferral(props: BubbleProps) {
  const navigation = useNavigation();
  const referral = referralPayload(props.currentMessage.msg);
  const profile = useProfileLookup(referral?.referredDrTag);
  if (!referral) return <UnknownBubble {...props} />;

  const { referredDrDesignation, referredDrFirstName, referredDrLastName, referredDrSuffix } = referral;
  const name = namesCombinerArgs(referredDrDesignation, referredDrFirstName, referredDrLastName, referredDrSuffix);
  const book = () =>
    navigation.navigate(
      'FormScreen',
      { formType: 'BookingAppointment', usertag: referral.referredDrTag },
      { pop: true },
    );

  return (
    <DefaultBubble {...props}>
      <Text xClass="Paragraph1">{`${referralSentence(referral)}\n\nReferred Doctor:`}</Text>
      <Text xClass={['Paragraph1', 'bold']}>{name}</Text>
      <View style={styles.card}>
        <DoctorAvatar size="larger" avatar_url={referral.referredDrImage} />
        <View style={styles.names}>
          <Text xClass="Title4">{name}</Text>
          {referral.referredDrTitle ? <Text xClass={['Body3', 'gray400']}>{referral.referredDrTitle}</Text> : null}
        </View>
      </View>
      <BubbleButton xClass="btn004Blue" title="Book Consultation" onPress={book} />
      <BubbleButton title="View Profile" loadingColor={Theme.Colors.brand.primary} {...profile} />
    </DefaultBubble>
  );
}

function useProfileLookup(usertag?: string) {
  const navigation = useNavigation();
  const stillOpen = useStillOpen();
  const timer = useTimer();
  const [isLoading, setIsLoading] = useState(false);

  const lookUp = async () => {
    try {
      const data = await findDoctor(usertag);
      if (!navigation.isFocused()) return;
      if (data) navigation.navigate('Flow__NativeBooking/DoctorProfile', { data }, { pop: true, merge: true });
      else navigation.navigate('Modal__InactiveDoctor');
    } catch {
      const message = 'Sorry, there has been an error for your request';
      if (stillOpen()) tellError(message);
    } finally {
      setIsLoading(false);
    }
  };
  const onPress = () => {
    if (isLoading || !usertag) return;
    setIsLoading(true);
    timer.start(500, lookUp);
  };
  return { isLoading, onPress };
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 10,
    backgroundColor: 'white',
  },
  names: { flex: 1 },
});
