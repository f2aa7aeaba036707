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

/** The latest refund comes first. Gift cards without a refund come last. */
const compareByLatestRefund = (a: WalletRedeemable, b: WalletRedeemable) =>
  toInstant(b.refunded_on ?? 0).diff(toInstant(a.refunded_on ?? 0));

export function GiftCardsScreen({ route: { params } }: ScreenProps<typeof ScreenNames.GiftCardsAll>) {
  const { activeItems, pastItems, openDetail, ...giftCardQuery } = useWalletList('giftcard');
  const [selection, setSelection] = useState({ tabID: params?.id ?? GiftCardTabIDs.Active, paramsAtSelection: params });
  // Opening this screen again creates a new `params` object, whose tab replaces the patient's selection.
  const hasNewParams = selection.paramsAtSelection !== params;
  const newTabID = hasNewParams ? params?.id : undefined;
  const selectedID = newTabID ?? selection.tabID;
  useBackToWallet();
  // After a refund, the app opens the past gift cards, so fetch the list with the refunded one.
  useOnBecomingTrue(params?.id === GiftCardTabIDs.Past, giftCardQuery.refresh);

  const handleSelect = (tabID: GiftCardTabID) => {
    if (tabID === selectedID) return;
    setSelection({ tabID, paramsAtSelection: params });
    const hasNoCards = activeItems.length === 0 && pastItems.length === 0;
    if (params?.id || hasNoCards) void giftCardQuery.refreshSilently();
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
      query={giftCardQuery}
    />
  );
}

/** The back key opens the wallet, both from this list and from the detail screen of a gift card. */
function useBackToWallet() {
  const navigation = useNavigation();
  useEffect(() => {
    const openWallet = () => {
      navigation.navigate(ScreenNames.MyWallet, undefined, { pop: true });
      return true;
    };
    return onBackKey(openWallet);
  }, [navigation]);
}
