import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { getStatusText } from '@/modules/orders/status/getStatusText';
import { hasSaxenda } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import { CouponInstructions } from '../../components/CouponInstructions';
import { PharmacyDetails } from '../../components/PharmacyDetails';
import type { MedicineOrderDetails } from './useMedicineOrder';

export function StatusTextAndPharmacyDetails(props: MedicineOrderDetails) {
  const { order } = props;
  const hasSaxendaCoupon = hasSaxenda(order.coupons);
  return (
    <>
      <View style={{ gap: 10 }}>
        <Headings heading={Language.get('txt121')} />
        <Text selectable xClass="Paragraph1">
          {getStatusText(order, hasSaxendaCoupon)}
        </Text>
      </View>
      <CouponInstructions order={order} />
      <Pharmacy {...props} />
    </>
  );
}

export function Pharmacy({ order, pharmacyObject, branchItem }: MedicineOrderDetails) {
  // `service_hours` has two entries: the hours for same-day deliveries, then the opening hours.
  const openingHours = pharmacyObject?.service_hours?.[1];
  return (
    <PharmacyDetails
      partnercode={order.partnercode}
      serviceHours={openingHours?.hours ?? []}
      contactNumbers={branchItem.mobilenumbers}
      showContactNum
    />
  );
}
