import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { getCurrentTime } from '@/core/clock';
import { openAppointments } from '@/core/navigation/openTab';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AppointmentsError } from '@/modules/appointments/AppointmentsError';
import { isAccepted } from '@/modules/appointments/groups/upcomingAppointments';
import { keyExtractor } from '@/modules/appointments/keyExtractor';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { Appointment, AppointmentRecord } from '@/modules/appointments/types';
import { Language } from '@/texts/Language';

import { ConsultationCard__HomeScreen } from './ConsultationCard__HomeScreen';
import { chooseConsultations } from './chooseConsultations';

type Props = { onHasConsultations?: (hasConsultations: boolean) => void };

/** The patient's next consultations. */
export function Consultations__HomeScreen({ onHasConsultations }: Props) {
  const appointments = AppointmentData.useValue((appointmentData) => appointmentData.data);
  const unlistedAppointments = useAppSelector((state) => state.EventsList.unlisted);
  const consultations = chooseConsultations({
    appointments,
    unlistedAppointments: getAcceptedAppointments(unlistedAppointments),
    currentTime: getCurrentTime(),
  });
  const hasConsultations = consultations.length > 0;
  useEffect(() => onHasConsultations?.(hasConsultations), [hasConsultations, onHasConsultations]);
  if (!hasConsultations) return <AppointmentsError isSingleLine />;

  const isCompact = consultations.length > 1;
  const cards = consultations.map((consultation, index) => (
    <ConsultationCard__HomeScreen key={keyExtractor(consultation, index)} data={consultation} isCompact={isCompact} />
  ));
  return (
    <View style={styles.section}>
      <View style={styles.header}>
        <Text role="heading" xClass="Title1">
          Consultations
        </Text>
        <Touchable role="link" hitSlop={12} onPress={() => openAppointments()}>
          <Text xClass="Hyperlink3">{Language.get('txt514')}</Text>
        </Touchable>
      </View>
      {isCompact ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.row}
          contentContainerStyle={styles.cards}
        >
          {cards}
        </ScrollView>
      ) : (
        cards
      )}
      {/* Below the cards, because this message can appear and disappear with each refresh. Above them, it would move the
          cards while the patient is about to press one. */}
      <AppointmentsError isSingleLine />
    </View>
  );
}

/**
 * Returns the appointments that the clinic has accepted, each with the token of its patient record (a patient's data at
 * one doctor).
 */
const getAcceptedAppointments = (appointmentsByToken: Record<string, Appointment[] | undefined>): AppointmentRecord[] =>
  Object.entries(appointmentsByToken).flatMap(([token, appointments = []]) =>
    appointments.filter(isAccepted).map((appointment) => ({ ...appointment, token })),
  );

const styles = StyleSheet.create({
  section: { gap: 16 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  // Extends to the edges of the screen, with space for the shadows of the cards.
  row: { marginHorizontal: -20, marginVertical: -16 },
  cards: { gap: 16, paddingHorizontal: 20, paddingVertical: 16 },
});
