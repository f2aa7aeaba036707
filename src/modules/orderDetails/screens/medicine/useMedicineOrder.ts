import { useNavigation } from '@react-navigation/native';

import { useAppSelector } from '@/core/store/useAppSelector';
import { getBranchItem } from '@/modules/orders/helpers';
import { checkStatusInCancelledGroup, isInStage } from '@/modules/orders/status/stages';
import { setCouponExpiryDate } from '@/modules/wallet/coupons';

import { useOrderFilesFetcher } from '../../documents';
import { useReport } from '../../frame/useReport';
import { type KnownOrder, useOrderDetails } from '../../useOrderDetails';

export type MedicineOrder = ReturnType<typeof useMedicineOrder>;

export function useMedicineOrder(known: KnownOrder) {
  const navigation = useNavigation();
  const details = useOrderDetails(known);
  const { order, tokenObject } = details;
  const { partners, partnersBranches } = useAppSelector((state) => state.Partner);
  const branchItem = getBranchItem(order, partnersBranches);
  const mobileList = branchItem.mobilenumbers?.filter(Boolean) ?? [];

  useOrderFilesFetcher(order.orderid, tokenObject);

  const reuse = { pop: true, merge: true };
  return {
    ...details,
    ...useReport(details),
    branchItem,
    pharmacyObject: partners.find(({ partnercode }) => partnercode === order.partnercode),
    targetDate: setCouponExpiryDate(order.coupons?.[0]),
    issuedDate: order.coupons?.[0]?.issuedate ?? '',
    isCancelledOrFulfilled: isInStage(order, 'completed') || checkStatusInCancelledGroup(order.status),
    navigateToOrderChat: () => navigation.navigate('Flow__Chat/OrderChatScreen', order, reuse),
    onPressDial: () => navigation.navigate('Modal__MobileList', { mobileList }),
    onCancel: () =>
      navigation.navigate(
        'FormScreen',
        { formType: 'PharmacyCancellation', orderData: order, tokenObject },
        { pop: true },
      ),
  };
}
