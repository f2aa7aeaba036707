import { useNavigation } from '@react-navigation/native';
import AcceptedIcon from '@tabler/icons/outline/calendar-check.svg';
import RequestedIcon from '@tabler/icons/outline/calendar-time.svg';
import DeclinedIcon from '@tabler/icons/outline/calendar-x.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ColorAvatar } from '@/components/widgets/avatars/ColorAvatar';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { namesCombinerArgs } from '@/core/text';
import { ConsultationCard__Base } from '@/modules/consultations/cards/ConsultationCard__Base';

import { getDeclineReason } from '../bookings';
import { ODBookingStatus } from '../constants';
import { ScreenNames } from '../routeNames';
import type { ODBooking } from '../schemas';

const gray = Theme.Colors.brand.gray400;
const cancelledStatus = { label: 'Cancelled', color: gray, Icon: RequestedIcon };

/** Statuses that are missing here are shown as cancelled. */
const ODConsultationCardStatuses: Record<number, typeof cancelledStatus> = {
  [ODBookingStatus.forApproval]: {
    label: 'Waiting for Approval',
    color: Theme.Colors.brand.purple,
    Icon: RequestedIcon,
  },
  [ODBookingStatus.forPayment]: { label: 'Awaiting Payment', color: Theme.Colors.brand.crimson, Icon: RequestedIcon },
  [ODBookingStatus.accepted]: { label: 'Request Accepted', color: Theme.Colors.brand.green, Icon: AcceptedIcon },
  [ODBookingStatus.declined]: { label: 'Request Declined', color: gray, Icon: DeclinedIcon },
};

/** The card of an on-demand booking in the list of appointments. */
export function ODConsultationCard({ odBookingItem: booking }: { odBookingItem: ODBooking }) {
  const navigation = useNavigation();
  const { label, color, Icon } = ODConsultationCardStatuses[booking.status ?? 0] ?? cancelledStatus;
  const declineReason = getDeclineReason(booking);
  const patientName = namesCombinerArgs(booking.firstname, booking.middlename, booking.lastname);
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
      {!!declineReason && (
        <View style={styles.reason}>
          <Text xClass="Body3" numberOfLines={2}>
            {declineReason}
          </Text>
        </View>
      )}
      <View style={styles.row}>
        <DoctorAvatar size="large" avatar_url={booking.profile_url} />
        <View style={styles.doctorTexts}>
          <Text xClass="Body2" numberOfLines={1}>
            {booking.doctorname}
          </Text>
          <Text xClass="Body3" numberOfLines={1}>
            {booking.mainspecialty}
          </Text>
        </View>
      </View>
      <View style={styles.row}>
        <ColorAvatar avatarUser={{ name: patientName }} size={42} />
        <Text xClass={['Body2', 'flex']} numberOfLines={1}>
          {patientName}
        </Text>
      </View>
    </ConsultationCard__Base>
  );
}

const styles = StyleSheet.create({
  card: { minHeight: 0, gap: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { marginHorizontal: 3 },
  doctorTexts: { flex: 1 },
  reason: { marginTop: -8, padding: 8, borderRadius: 6, backgroundColor: Theme.Colors.brand.background },
});
