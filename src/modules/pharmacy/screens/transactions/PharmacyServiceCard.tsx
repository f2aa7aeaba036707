import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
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

export function PharmacyServiceCard({ item, group }: { item: OrderRecord; group: PharmacyOrdersGroup }) {
  const navigation = useNavigation();
  const { orderid = '' } = item;
  const { label, colour = Theme.Colors.brand.crimson } = getStatusInfo(item) ?? {};
  const open = () => navigation.navigate(ScreenNames.OrderScreen, { orderid });
  const isPickup = item.fulfillmentmode === FulfillmentMode.pickup;
  return (
    <View style={styles.place}>
      <ShadowPanel {...pressableGroupProps} onPress={open} style={styles.card}>
        <Touchable onPress={open} style={styles.row}>
          {getLeftIcon(item.ordertype)}
          <View style={styles.titles}>
            <Text xClass="Title1">Pharmacy Order</Text>
            <View style={[styles.pill, { backgroundColor: colour }]}>
              <Text xClass={['Label1', 'white']} style={styles.status}>
                {label || 'Failed'}
              </Text>
            </View>
          </View>
        </Touchable>
        <TextWField subtitle="Order Creation" title={toPhil(item.daterequested, 'h:mm A, MMM DD, YYYY')} />
        <TextWField
          subtitle={isPickup ? detailsSubtitleLang.pickup : detailsSubtitleLang.medicine}
          title={isPickup ? item.branchName : addressCombinerV2(item.address ?? {})}
        />
        {group !== 'ongoing' && (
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
  place: { paddingHorizontal: 20, paddingBottom: 20 },
  card: { gap: 15, padding: 20 },
  row: { flexDirection: 'row', gap: 10 },
  titles: { flex: 1, alignItems: 'flex-start', justifyContent: 'center', gap: 4 },
  pill: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 10 },
  status: { fontWeight: 'bold', textTransform: 'uppercase' },
});
