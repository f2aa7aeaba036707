import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { TextWField } from '@/components/widgets/TextWField';
import { toPhil } from '@/core/dates/philippineTime';
import { addressCombinerV2 } from '@/modules/orders/addressBook/addressText';
import { getLeftIcon } from '@/modules/orders/components/orderTypeIcons';
import { FulfillmentMode } from '@/modules/orders/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { detailsSubtitleLang } from '@/modules/orders/servicesTab/tileTexts';
import { getStatusInfo, type PharmacyOrdersGroup } from '@/modules/orders/status/stages';

import { ReorderButton, ReportIssueButton } from '../../components/pastOrderButtons';
import { ScreenNames } from '../../routeNames';

type Props = { order: OrderRecord; group: PharmacyOrdersGroup };

export function PharmacyServiceCard({ order, group: ordersGroup }: Props) {
  const navigation = useNavigation();
  const { orderid = '' } = order;
  const { label: statusLabel, colour: statusColor = Theme.Colors.brand.crimson } = getStatusInfo(order) ?? {};
  const openOrder = () => navigation.navigate(ScreenNames.OrderScreen, { orderid });
  const isPickup = order.fulfillmentmode === FulfillmentMode.pickup;
  return (
    <View style={styles.container}>
      <ShadowPanel {...accessibleGroupProps} onPress={openOrder} style={styles.card}>
        <Touchable onPress={openOrder} style={styles.row}>
          {getLeftIcon(order.ordertype)}
          <View style={styles.titles}>
            <Text xClass="Title1">Pharmacy Order</Text>
            <View style={[styles.pill, { backgroundColor: statusColor }]}>
              <Text xClass={['Label1', 'white']} style={styles.status}>
                {statusLabel || 'Failed'}
              </Text>
            </View>
          </View>
        </Touchable>
        <TextWField subtitle="Order Creation" title={toPhil(order.daterequested, 'h:mm A, MMM DD, YYYY')} />
        <TextWField
          subtitle={isPickup ? detailsSubtitleLang.pickup : detailsSubtitleLang.medicine}
          title={isPickup ? order.branchName : addressCombinerV2(order.address ?? {})}
        />
        {ordersGroup !== 'ongoing' && (
          // The list reuses cards for other orders. The key resets the state of the buttons.
          <View key={orderid} style={styles.row}>
            <ReportIssueButton orderid={orderid} />
            <ReorderButton orderid={orderid} />
          </View>
        )}
      </ShadowPanel>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { paddingHorizontal: 20, paddingBottom: 20 },
  card: { gap: 15, padding: 20 },
  row: { flexDirection: 'row', gap: 10 },
  titles: { flex: 1, alignItems: 'flex-start', justifyContent: 'center', gap: 4 },
  pill: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 10 },
  status: { fontWeight: 'bold', textTransform: 'uppercase' },
});
