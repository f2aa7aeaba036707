import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Text } from '@/components/text/StyledText';
import { useModalController } from '@/core/modalStack/contexts';
import { refundFAQModal } from '@/modules/payments/components/ModalRefundFAQ';

import { useActiveCalls } from '../selectors';
import type { Consultation } from '../types';
import { getSubtitleBookingStatus, getTitleBookingStatus, isRefunded } from './headerTexts';
import { StatusIcon } from './StatusIcon';
import { APPOINTMENT_STATUS, getStatusColor, getStatusIconName, getStatusLabel, type StatusLabel } from './statusLabel';

type Props = {
  data: Consultation;
  /** The booking fee including the service charge. */
  fees?: number;
  containerStyle?: StyleProp<ViewStyle>;
};

/** The heading of a consultation's screen: its status, and what the patient has to do next. */
export function BookingStatusText({ data: consultation, fees, containerStyle }: Props) {
  const call = useActiveCalls(consultation.token, consultation.status);
  const hasOngoingCall = Boolean(call);
  const statusLabel = getStatusLabel({ ...consultation, hasOngoingCall });
  const hasRefund = isRefunded(consultation, fees);
  // The clinic's reminder on the same screen already says that an appointment was moved, so only mention its refund.
  const isMovedAppointment = statusLabel === APPOINTMENT_STATUS.RESCHEDULED;
  const shouldShowTitle = !isMovedAppointment;
  const shouldShowSubtitle = !isMovedAppointment || hasRefund;
  const title = shouldShowTitle ? getTitleBookingStatus(consultation, statusLabel, hasOngoingCall) : undefined;
  const subtitle = shouldShowSubtitle ? getSubtitleBookingStatus(consultation, fees) : undefined;
  if (!title && !subtitle) return null;

  return (
    <View style={[styles.header, containerStyle]}>
      <HeaderIcon statusLabel={statusLabel} />
      <Title title={title} color={getStatusColor(statusLabel)} />
      {hasRefund ? <RefundLink text={subtitle} /> : <Subtitle subtitle={subtitle} />}
    </View>
  );
}

function HeaderIcon({ statusLabel }: { statusLabel?: StatusLabel }) {
  const iconName = getStatusIconName(statusLabel);
  const color = getStatusColor(statusLabel);
  if (iconName === 'ended') return <CrossCircleIcon width={36} height={36} radius={15} color={color} />;
  return <StatusIcon name={iconName ?? 'pending'} color={color} size={36} />;
}

/** A title that isn't a string is an element that already has a style. */
function Title({ title, color }: { title: ReactNode; color: string }) {
  if (typeof title !== 'string') return title;
  return (
    <Text role="heading" xClass={['Title1', 'textCenter']} style={{ color }}>
      {title}
    </Text>
  );
}

/** A subtitle that isn't a string is an element that already has a style. */
function Subtitle({ subtitle }: { subtitle: ReactNode }) {
  if (typeof subtitle !== 'string') return subtitle;
  return (
    <Text selectable xClass={['Body1', 'textCenter']}>
      {subtitle}
    </Text>
  );
}

function RefundLink({ text }: { text: ReactNode }) {
  const modals = useModalController();
  return <Touchable onPress={() => modals.push(refundFAQModal)}>{text}</Touchable>;
}

const styles = StyleSheet.create({ header: { alignItems: 'center', gap: 6 } });
