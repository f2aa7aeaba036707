import { useState } from 'react';

import { WalletCoupon } from '../../cards/CouponItem';
import { CouponTabIDs } from '../../constants';
import { useWalletList } from '../useWalletList';
import { TabbedList } from './TabbedList';

export function CouponsScreen() {
  const source = useWalletList('coupon');
  const { usable, past, open } = source;
  const [selectedID, select] = useState<string>(CouponTabIDs.Active);

  return (
    <TabbedList
      title="My Coupons"
      tabs={[
        { id: CouponTabIDs.Active, label: 'Active Coupons', items: usable },
        { id: CouponTabIDs.Past, label: 'Past Coupons', items: past },
      ]}
      selectedID={selectedID}
      onSelect={select}
      draw={(coupon) => <WalletCoupon coupon={coupon} onPress={open} />}
      source={source}
    />
  );
}
