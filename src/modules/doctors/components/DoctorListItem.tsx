import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { VW } from '@/components/theme/Typography';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { tokenStringPluralization } from '@/core/text';
import { isDoctorDeleted } from '@/modules/queueTokens/people/isDoctorDeleted';
import type { Doctor } from '@/modules/queueTokens/types';

import { showDoctorUnavailableSnackbar } from '../booking';
import { DoctorDeletedNotice, DoctorNotice } from './DoctorNotice';

type Props = {
  doctorData?: Partial<Doctor>;
  doctorID?: string;
  unclaimedProfiles?: readonly unknown[];
  bookingBlocked?: boolean;
  canChat?: boolean;
  onPressChat?: () => void;
  /** In place of opening the booking form. */
  bookButton?: () => void;
};

const intoOpenOne = { merge: true, pop: true };

/** A doctor at whose clinic the account has a record. */
export const DoctorListItem = memo(function DoctorListItem(props: Props) {
  const { doctorData: doctor, doctorID, unclaimedProfiles = [], bookingBlocked = true, bookButton } = props;
  const navigation = useNavigation();
  if (!doctor) return null;
  const isDeleted = isDoctorDeleted(doctor);
  const unverified = unclaimedProfiles.length;

  const openProfile = () => navigation.navigate('DoctorProfile', { doctorID }, intoOpenOne);
  const openForm = () =>
    navigation.navigate('FormScreen', { doctorID: doctor.id, formType: 'BookingAppointment' }, intoOpenOne);

  const footer = () => {
    if (unverified)
      return (
        <DoctorNotice text={`${unverified} unverified ${tokenStringPluralization(unverified)}`} onPress={openProfile} />
      );
    if (isDeleted) return <DoctorDeletedNotice />;
    return (
      <BooknChat
        preventBooking={bookingBlocked}
        canChat={props.canChat}
        onPressChat={props.onPressChat}
        onPress={bookingBlocked ? showDoctorUnavailableSnackbar : (bookButton ?? openForm)}
      />
    );
  };
  return (
    <ShadowPanel {...pressableGroupProps} onPress={openProfile} style={styles.row}>
      <DoctorAvatar
        sizeContext="emphasized"
        size="smallest"
        avatar_url={doctor.profile_url}
        gender={doctor.gender}
        style={isDeleted && styles.gone}
      />
      <View style={styles.right}>
        <View style={isDeleted && styles.gone}>
          <Touchable onPress={openProfile} style={styles.info}>
            <Text xClass="Title3">{doctor.displayname || doctor.name}</Text>
            <Text xClass={['Body3', 'gray400']}>{doctor.mainspecialty}</Text>
          </Touchable>
        </View>
        {footer()}
      </View>
    </ShadowPanel>
  );
});

type ButtonsProps = { onPress: () => void; preventBooking?: boolean; canChat?: boolean; onPressChat?: () => void };

function BooknChat({ onPress, preventBooking, canChat, onPressChat }: ButtonsProps) {
  return (
    <View style={styles.buttons}>
      <Button
        xClass={preventBooking ? ['btn003Primary', 'disabled'] : 'btn003Primary'}
        title="BOOK"
        style={styles.button}
        textStyle={styles.title}
        onPress={onPress}
      />
      {canChat && (
        <Button
          xClass={['btn003Primary', 'transparent']}
          title="CHAT"
          style={styles.button}
          textStyle={[styles.title, styles.chat]}
          onPress={onPressChat}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 15, padding: 15, borderRadius: 14 },
  right: { flex: 1 },
  gone: { opacity: 0.5 },
  info: { minHeight: 70, gap: 3, paddingVertical: 8 },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { minWidth: 90, height: 30 },
  title: { fontSize: VW(null, 13), fontWeight: '500' },
  chat: { color: Theme.Colors.brand.primary },
});
