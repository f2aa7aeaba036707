import { type ReactElement, useState } from 'react';
import { SectionList, StyleSheet } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';
import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { keyExtractor } from '@/modules/appointments/keyExtractor';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import { RefreshControl } from '@/platform/RefreshControl';

import { AppointmentRow } from './AppointmentRow';
import { HomeStatus } from './HomeStatus';
import { PatientRow } from './PatientRow';

const titles = {
  now: 'Today',
  action_required: 'Action Required',
  future: 'Upcoming',
  pending: 'Pending',
  declined: 'Declined',
};

type Section = { title: string; data: ReactElement[] };

/** The account's appointments by group, then its patients. */
export function HomeList() {
  const { data, ready, refreshing, failure, func__ManualRefresh } = AppointmentData.useValue();
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const known = useAppSelector((state) => state.DoctorPatientsList.data);
  const [isPulled, setIsPulled] = useState(false);
  if (isPulled && !refreshing) setIsPulled(false);
  const pull = () => {
    setIsPulled(true);
    func__ManualRefresh();
  };

  const sections: Section[] = [
    ...ConsultationCategoriesOrder.map((group) => ({
      title: titles[group],
      data: data[group].map((record, index) => <AppointmentRow key={keyExtractor(record, index)} record={record} />),
    })),
    {
      title: 'Patients',
      data: records.filter(({ token }) => token in known).map(({ token }) => <PatientRow key={token} token={token} />),
    },
  ];

  // With a failure, the button beside its words turns instead.
  const isTurning = refreshing && !failure && (isPulled || !ready);

  return (
    <SectionList<ReactElement, Section>
      sections={sections.filter((section) => section.data.length)}
      renderItem={({ item }) => item}
      keyExtractor={({ key }) => String(key)}
      renderSectionHeader={({ section }) => (
        <Text role="heading" xClass="Title3" style={styles.title}>
          {section.title}
        </Text>
      )}
      stickySectionHeadersEnabled={false}
      refreshControl={<RefreshControl refreshing={isTurning} onRefresh={pull} />}
      ListHeaderComponent={HomeStatus}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: Theme.Spacing.LARGE, paddingBottom: Theme.Spacing.LARGE },
  title: { marginTop: Theme.Spacing.LARGE, marginBottom: Theme.Spacing.SMALL },
});
