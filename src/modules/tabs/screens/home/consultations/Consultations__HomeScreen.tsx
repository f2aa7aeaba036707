import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { getCurrentTime } from '@/core/clock';
import { openAppointments } from '@/core/navigation/openTab';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AppointmentsNotLoaded } from '@/modules/appointments/AppointmentsNotLoaded';
import { isAccepted } from '@/modules/appointments/groups/upcomingAppointments';
import { keyExtractor } from '@/modules/appointments/keyExtractor';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import { Language } from '@/texts/Language';

import { ConsultationCard__HomeScreen } from './ConsultationCard__HomeScreen';
import { chooseConsultations } from './chooseConsultations';

export function Consultations__HomeScreen({ onHasConsultations }: { onHasConsultations?: (hasAny: boolean) => void }) {
  const unlisted = useAppSelector((state) => state.EventsList.unlisted);
  const records = chooseConsultations(
    AppointmentData.useValue((value) => value.data),
    getCurrentTime(),
    Object.entries(unlisted).flatMap(([token, visits = []]) =>
      visits.filter(isAccepted).map((visit) => ({ ...visit, token })),
    ),
  );
  const hasAny = records.length > 0;
  useEffect(() => onHasConsultations?.(hasAny), [hasAny, onHasConsultations]);
  if (!hasAny) return <AppointmentsNotLoaded isLine />;

  const isCompact = records.length > 1;
  const cards = records.map((record, index) => (
    <ConsultationCard__HomeScreen key={keyExtractor(record, index)} data={record} isCompact={isCompact} />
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
      {/* It comes and goes with each refresh, and above the cards it would push them away under the finger. */}
      <AppointmentsNotLoaded isLine />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 16 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  // Reaches the screen's edges, and leaves room for the cards' shadows.
  row: { marginHorizontal: -20, marginVertical: -16 },
  cards: { gap: 16, paddingHorizontal: 20, paddingVertical: 16 },
});
