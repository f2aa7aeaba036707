import { useState } from 'react';

import { WalletCouponItem } from '../../cards/CouponItem';
import { CouponTabIDs } from '../../constants';
import { useWalletList } from '../useWalletList';
import { TabbedList } from './TabbedList';

export function CouponsScreen() {
  const { activeItems, pastItems, openDetail, ...couponQuery } = useWalletList('coupon');
  const [selectedID, setSelectedID] = useState<string>(CouponTabIDs.Active);

  return (
    <TabbedList
      title="My Coupons"
      tabs={[
        { id: CouponTabIDs.Active, label: 'Active Coupons', items: activeItems },
        { id: CouponTabIDs.Past, label: 'Past Coupons', items: pastItems },
      ]}
      selectedID={selectedID}
      onSelect={setSelectedID}
      renderItem={(coupon) => <WalletCouponItem coupon={coupon} onPress={openDetail} />}
      query={couponQuery}
    />
  );
}
