import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { toInstant } from '@/core/dates/instants';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import type { ScreenProps } from '@/core/navigation/Route';
import { onBackKey } from '@/platform/input/backKey';

import { GiftCardItem } from '../../cards/GiftCardItem';
import { type GiftCardTabID, GiftCardTabIDs } from '../../constants';
import { isGiftCardActive, isRedeemablePositive } from '../../redeemables';
import { ScreenNames } from '../../routeNames';
import type { WalletRedeemable } from '../../schemas';
import { useWalletList } from '../useWalletList';
import { TabbedList } from './TabbedList';

const compareByLatestRefund = (a: WalletRedeemable, b: WalletRedeemable) =>
  toInstant(b.refunded_on ?? 0).diff(toInstant(a.refunded_on ?? 0));

export function GiftCardsScreen({ route: { params } }: ScreenProps<typeof ScreenNames.GiftCardsAll>) {
  const giftCardList = useWalletList('giftcard');
  const { activeItems, pastItems, refreshSilently, refresh, openDetail } = giftCardList;
  const [selection, setSelection] = useState({ params, id: params?.id ?? GiftCardTabIDs.Active });
  // A tab in new route params replaces the tab that the patient selected.
  const hasNewParams = selection.params !== params;
  const selectedID = (hasNewParams && params?.id) || selection.id;
  useBackToWallet();
  // A refund opens this screen again with the "past" tab.
  useOnBecomingTrue(params?.id === GiftCardTabIDs.Past, refresh);

  const handleSelect = (id: GiftCardTabID) => {
    if (id === selectedID) return;
    setSelection({ params, id });
    const isEmpty = !activeItems.length && !pastItems.length;
    if (params?.id || isEmpty) void refreshSilently();
  };

  return (
    <TabbedList
      title="My Gift Cards"
      tabs={[
        { id: GiftCardTabIDs.Active, label: 'Active Gift Cards', items: activeItems },
        {
          id: GiftCardTabIDs.Past,
          label: 'Past Gift Cards',
          items: pastItems.filter(isRedeemablePositive).sort(compareByLatestRefund),
        },
      ]}
      selectedID={selectedID}
      onSelect={handleSelect}
      renderItem={(card) => <GiftCardItem giftCardData={card} isActive={isGiftCardActive(card)} onPress={openDetail} />}
      query={giftCardList}
    />
  );
}

/**
 * The back key opens the wallet, also from a detail screen on top of this list.
 */
function useBackToWallet() {
  const navigation = useNavigation();
  useEffect(
    () =>
      onBackKey(() => {
        navigation.navigate(ScreenNames.MyWallet, undefined, { pop: true });
        return true;
      }),
    [navigation],
  );
}
