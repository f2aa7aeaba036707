import Vaccine from '@tabler/icons/outline/vaccine.svg';
import { FlatList, StyleSheet } from 'react-native';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { NotLoaded } from '@/components/widgets/notes/NotLoaded';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { ImmunizationCard } from './ImmunizationCard';
import { useConsultationDetails } from './useConsultationDetails';

const NoVaccines = () => <LineIllustration drawing={Vaccine} />;

/** The doses of one visit. */
export function ImmunizationRecords({ route }: ScreenProps<'profile/immunizationrecords'>) {
  const { value: visit, isKnown, isBusy, refresh } = useConsultationDetails(route.params);
  function empty() {
    if (isKnown)
      return <EmptyState type="centered" icon={NoVaccines} textContent="No vaccines have been administered" />;
    return isBusy ? undefined : <NotLoaded what="The consultation" hasFailed onRetry={refresh} />;
  }
  return (
    <PlainScreen ready disableScroll topBarType="default" headType="chevron" title="Immunization Records">
      <FlatList
        tabIndex={0}
        data={visit?.immunizations}
        renderItem={({ item }) => <ImmunizationCard token={route.params.token} data={item} />}
        ListEmptyComponent={empty()}
        refreshControl={<RefreshControl refreshing={isBusy} onRefresh={() => void refresh()} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
      />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ list: { flexGrow: 1, gap: 12, padding: 20 } });
