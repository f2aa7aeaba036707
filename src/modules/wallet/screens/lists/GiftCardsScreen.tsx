import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { toInstant } from '@/core/dates/instants';
import { useEachTime } from '@/core/hooks/useEachTime';
import type { ScreenProps } from '@/core/navigation/Route';
import { onBackKey } from '@/platform/input/backKey';

import { GiftCardItem } from '../../cards/GiftCardItem';
import { type GiftCardTabID, GiftCardTabIDs } from '../../constants';
import { isGiftCardActive, isRedeemablePositive } from '../../redeemables';
import type { WalletRedeemable } from '../../replies';
import { ScreenNames } from '../../routeNames';
import { useWalletList } from '../useWalletList';
import { TabbedList } from './TabbedList';

const latestRefundFirst = (a: WalletRedeemable, b: WalletRedeemable) =>
  toInstant(b.refunded_on ?? 0).diff(toInstant(a.refunded_on ?? 0));

export function GiftCardsScreen({ route: { params } }: ScreenProps<typeof ScreenNames.GiftCardsAll>) {
  const source = useWalletList('giftcard');
  const { usable, past, catchUp, refresh, open } = source;
  const [choice, setChoice] = useState({ params, id: params?.id ?? GiftCardTabIDs.Active });
  // New parameters hold over what was pressed.
  const selectedID = (choice.params !== params && params?.id) || choice.id;
  useBackToWallet();
  // A refund leads back here.
  useEachTime(params?.id === GiftCardTabIDs.Past, refresh);

  const select = (id: GiftCardTabID) => {
    if (id === selectedID) return;
    setChoice({ params, id });
    if (params?.id || !(usable.length + past.length)) void catchUp();
  };

  return (
    <TabbedList
      title="My Gift Cards"
      tabs={[
        { id: GiftCardTabIDs.Active, label: 'Active Gift Cards', items: usable },
        {
          id: GiftCardTabIDs.Past,
          label: 'Past Gift Cards',
          items: past.filter(isRedeemablePositive).sort(latestRefundFirst),
        },
      ]}
      selectedID={selectedID}
      onSelect={select}
      draw={(card) => <GiftCardItem giftCardData={card} isActive={isGiftCardActive(card)} onPress={open} />}
      source={source}
    />
  );
}

/** Also from a card's details above this list, and past those of a refunded card below it. */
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
