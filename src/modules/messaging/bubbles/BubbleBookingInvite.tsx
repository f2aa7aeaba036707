import { useNavigation } from '@react-navigation/native';

import { Text } from '@/components/text/StyledText';
import { timeFormat } from '@/core/dates/patterns';
import { formatAppointmentTime, toPhil } from '@/core/dates/philippineTime';
import { useAppSelector } from '@/core/store/useAppSelector';
import { InviteBookingStatus } from '@/modules/appointments/constants';

import { DefaultBubble } from '../kit/DefaultBubble';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';
import { createInvitationText, bookingInviteSchema as parseInvitation } from './invitations';
import { BubbleButton } from './parts';

const closedStatuses: unknown[] = [
  InviteBookingStatus.Booked,
  InviteBookingStatus.Expired,
  InviteBookingStatus.Responded,
];

export function BubbleBookingInvite(props: BubbleProps) {
  const navigation = useNavigation();
  const invitation = parseInvitation(props.currentMessage.msg);
  const isInvitationClosed = useAppSelector(({ Invites }) => {
    const storedInvitation = Invites.inviteData[invitation?.invitetoken ?? ''];
    return closedStatuses.includes(storedInvitation?.status);
  });
  if (!invitation) return <UnknownBubble {...props} />;

  const { virtualConsult, appointmentDate, startTime, invitetoken, tag: doctorTag } = invitation;
  const openInvitation = () =>
    navigation.navigate('Flow__Appointments/BookingInvite', { invitetoken, usertag: doctorTag });
  return (
    <DefaultBubble {...props}>
      <Text xClass="Paragraph1">{`${createInvitationText(invitation)}\n\nPlease see details below.`}</Text>
      <DetailLine label="Type" value={virtualConsult ? 'Online Consultation' : 'On-site Consultation'} />
      <DetailLine label="Date" value={toPhil(appointmentDate, 'ddd, MMM DD, YYYY')} />
      <DetailLine label="Time" value={formatAppointmentTime(startTime, timeFormat)} />
      <Text xClass={['Paragraph1', 'bold']}>This appointment is not final until you've confirmed your booking.</Text>
      <BubbleButton
        xClass={isInvitationClosed ? 'btn004Disabled' : 'btn004Unselected'}
        disabled={isInvitationClosed}
        title="Confirm Appointment"
        onPress={openInvitation}
      />
      {isInvitationClosed && <Text xClass={['Label2', 'textCenter']}>This invite is no longer available</Text>}
    </DefaultBubble>
  );
}

const DetailLine = ({ label, value }: { label: string; value: string }) =>
  value ? (
    <Text xClass="Paragraph1">
      {label}: <Text xClass={['Paragraph1', 'bold']}>{value}</Text>
    </Text>
  ) : null;
