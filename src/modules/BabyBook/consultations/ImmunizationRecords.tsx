import Vaccine from '@tabler/icons/outline/vaccine.svg';
import { FlatList, StyleSheet } from 'react-native';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { ImmunizationCard } from './ImmunizationCard';
import { useConsultationDetails } from './useConsultationDetails';

const NoVaccines = () => <LineIllustration drawing={Vaccine} />;

/** The doses of one visit. */
export function ImmunizationRecords({ route }: ScreenProps<'profile/immunizationrecords'>) {
  const { value: visit, isLoaded, isBusy, refresh } = useConsultationDetails(route.params);
  function empty() {
    if (isLoaded)
      return <EmptyState type="centered" icon={NoVaccines} textContent="No vaccines have been administered" />;
    return isBusy ? undefined : <LoadingOrError contentName="The consultation" hasFailed onRetry={refresh} />;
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
