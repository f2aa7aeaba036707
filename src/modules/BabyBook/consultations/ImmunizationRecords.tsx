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

const NoVaccinesDrawing = () => <LineIllustration drawing={Vaccine} />;

/** The vaccine doses that the baby received at one consultation. */
export function ImmunizationRecords({ route }: ScreenProps<'profile/immunizationrecords'>) {
  const { value: consultation, isLoaded, hasFailed, isBusy, refresh } = useConsultationDetails(route.params);

  function renderEmptyList() {
    if (isLoaded) {
      return <EmptyState type="centered" icon={NoVaccinesDrawing} textContent="No vaccines have been administered" />;
    }
    if (hasFailed) return <LoadingOrError contentName="The consultation" hasFailed onRetry={refresh} />;
    // During the first load, the list shows its own spinner.
    return undefined;
  }

  return (
    <PlainScreen ready disableScroll topBarType="default" headType="chevron" title="Immunization Records">
      <FlatList
        tabIndex={0}
        data={consultation?.immunizations}
        renderItem={({ item: dose }) => <ImmunizationCard token={route.params.token} data={dose} />}
        ListEmptyComponent={renderEmptyList()}
        refreshControl={<RefreshControl refreshing={isBusy} onRefresh={() => void refresh()} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
      />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ list: { flexGrow: 1, gap: 12, padding: 20 } });
