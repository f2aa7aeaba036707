import { useNavigation } from '@react-navigation/native';

import { useAppSelector } from '@/core/store/useAppSelector';
import { getBranchItem } from '@/modules/orders/helpers';
import { checkStatusInCancelledGroup, isInStage } from '@/modules/orders/status/stages';
import { setCouponExpiryDate } from '@/modules/wallet/programmeCoupons';

import { useFetchOrderFiles } from '../../documents';
import { useReport } from '../../frame/useReport';
import { type OrderParams, useOrderDetails } from '../../useOrderDetails';

export type MedicineOrderDetails = ReturnType<typeof useMedicineOrder>;

export function useMedicineOrder(params: OrderParams) {
  const navigation = useNavigation();
  const details = useOrderDetails(params);
  const { order, tokenObject } = details;
  const { partners, partnersBranches } = useAppSelector((state) => state.Partner);
  const branchItem = getBranchItem(order, partnersBranches);
  const firstCoupon = order.coupons?.[0];
  const branchPhoneNumbers = branchItem.mobilenumbers?.filter(Boolean) ?? [];

  useFetchOrderFiles(order.orderid, tokenObject);
  const reportActions = useReport(details);

  return {
    ...details,
    ...reportActions,
    branchItem,
    pharmacyObject: partners.find(({ partnercode }) => partnercode === order.partnercode),
    /** The coupon has to be redeemed by this date. */
    targetDate: setCouponExpiryDate(firstCoupon),
    issuedDate: firstCoupon?.issuedate ?? '',
    isCancelledOrFulfilled: isInStage(order, 'completed') || checkStatusInCancelledGroup(order.status),
    navigateToOrderChat: () => navigation.navigate('Flow__Chat/OrderChatScreen', order, { pop: true, merge: true }),
    onPressDial: () => navigation.navigate('Modal__MobileList', { mobileList: branchPhoneNumbers }),
    onCancel: () =>
      navigation.navigate(
        'FormScreen',
        { formType: 'PharmacyCancellation', orderData: order, tokenObject },
        { pop: true },
      ),
  };
}
