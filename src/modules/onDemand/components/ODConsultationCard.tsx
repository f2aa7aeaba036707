import { useNavigation } from '@react-navigation/native';
import Accepted from '@tabler/icons/outline/calendar-check.svg';
import Requested from '@tabler/icons/outline/calendar-time.svg';
import Declined from '@tabler/icons/outline/calendar-x.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ColorAvatar } from '@/components/widgets/avatars/ColorAvatar';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { namesCombinerArgs } from '@/core/text';
import { ConsultationCard__Base } from '@/modules/consultations/cards/ConsultationCard__Base';

import { reasonOfRefusal } from '../bookings';
import { ODBookingStatus } from '../constants';
import type { ODBooking } from '../replies';
import { ScreenNames } from '../routeNames';

const grey = Theme.Colors.brand.gray400;
const cancelled = { label: 'Cancelled', color: grey, Icon: Requested };

const ODConsultationCardStatuses: Record<number, typeof cancelled> = {
  [ODBookingStatus.forApproval]: { label: 'Waiting for Approval', color: Theme.Colors.brand.purple, Icon: Requested },
  [ODBookingStatus.forPayment]: { label: 'Awaiting Payment', color: Theme.Colors.brand.crimson, Icon: Requested },
  [ODBookingStatus.accepted]: { label: 'Request Accepted', color: Theme.Colors.brand.green, Icon: Accepted },
  [ODBookingStatus.declined]: { label: 'Request Declined', color: grey, Icon: Declined },
};

/** A request to consult now, among the appointments. */
export function ODConsultationCard({ odBookingItem: booking }: { odBookingItem: ODBooking }) {
  const navigation = useNavigation();
  const { label, color, Icon } = ODConsultationCardStatuses[booking.status ?? 0] ?? cancelled;
  const reason = reasonOfRefusal(booking);
  const patient = namesCombinerArgs(booking.firstname, booking.middlename, booking.lastname);
  return (
    <ConsultationCard__Base
      onPress={() => navigation.navigate(ScreenNames.StatusPage, { sessionID: booking._id })}
      style={styles.card}
    >
      <View style={styles.row}>
        <Icon aria-hidden width={36} height={36} color={color} strokeWidth={1.5} style={styles.icon} />
        <Text xClass="Body2" style={{ color }}>
          {label}
        </Text>
      </View>
      {!!reason && (
        <View style={styles.reason}>
          <Text xClass="Body3" numberOfLines={2}>
            {reason}
          </Text>
        </View>
      )}
      <View style={styles.row}>
        <DoctorAvatar size="large" avatar_url={booking.profile_url} />
        <View style={styles.words}>
          <Text xClass="Body2" numberOfLines={1}>
            {booking.doctorname}
          </Text>
          <Text xClass="Body3" numberOfLines={1}>
            {booking.mainspecialty}
          </Text>
        </View>
      </View>
      <View style={styles.row}>
        <ColorAvatar avatarUser={{ name: patient }} size={42} />
        <Text xClass={['Body2', 'flex']} numberOfLines={1}>
          {patient}
        </Text>
      </View>
    </ConsultationCard__Base>
  );
}

const styles = StyleSheet.create({
  card: { minHeight: 0, gap: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { marginHorizontal: 3 },
  words: { flex: 1 },
  reason: { marginTop: -8, padding: 8, borderRadius: 6, backgroundColor: Theme.Colors.brand.background },
});
