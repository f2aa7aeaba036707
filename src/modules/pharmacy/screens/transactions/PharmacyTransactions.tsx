import Pill from '@tabler/icons/outline/pill.svg';
import Receipt from '@tabler/icons/outline/receipt.svg';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { FlashList } from '@/components/layout/FlashList';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import type { PharmacyOrdersGroup } from '@/modules/orders/status/stages';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { PharmacyServiceCard } from './PharmacyServiceCard';
import { useMedicineOrders } from './useMedicineOrders';

const tabs: { id: PharmacyOrdersGroup; label: string }[] = [
  { id: 'ongoing', label: 'Ongoing' },
  { id: 'completed', label: 'Completed' },
  { id: 'cancelled', label: 'Cancelled' },
];

/** Lists the account's medicine orders. */
export function PharmacyTransactions({ route: { params } }: ScreenProps<'Pharmacy/Transactions'>) {
  const initialGroup = tabs.find(({ id }) => id === params?.selectedTab)?.id ?? 'completed';
  const { group, setGroup, orders, isLoading, hasFailed, isStale, refresh } = useMedicineOrders(initialGroup);
  return (
    <PlainScreen topBarType="default" disableScroll ready title="Transactions">
      <TabMenu menus={tabs} selectedID={group} onPress={({ id }) => setGroup(id)} />
      {isLoading ? (
        <View style={styles.loading}>
          <ActivityIndicator />
        </View>
      ) : (
        <FlashList
          data={orders}
          keyExtractor={({ orderid }, index) => orderid ?? String(index)}
          renderItem={({ item }) => <PharmacyServiceCard order={item} group={group} />}
          maintainVisibleContentPosition={{ disabled: true }}
          contentContainerStyle={styles.list}
          refreshControl={<RefreshControl refreshing={false} onRefresh={refresh} />}
          ListHeaderComponent={
            isStale && orders.length ? (
              <View style={styles.loadError}>
                <LoadErrorLine contentName="Your latest orders" onRetry={refresh} />
              </View>
            ) : undefined
          }
          ListEmptyComponent={
            <View style={styles.empty}>
              {hasFailed ? (
                <ProblemNote message="Your orders could not be loaded." onRetry={refresh} />
              ) : (
                <>
                  <LineIllustration drawing={Receipt} badge={Pill} size={130} />
                  <Text xClass={['Paragraph1', 'gray400', 'textCenter']}>
                    Your {group} transactions will appear here
                  </Text>
                </>
              )}
            </View>
          }
        />
      )}
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  list: { paddingTop: 20 },
  loadError: { paddingHorizontal: 20, paddingBottom: 20 },
  empty: { height: 480, alignItems: 'center', justifyContent: 'center', gap: 20, paddingHorizontal: 60 },
});
