/*
 * Draws a wallet symbol in colour, or as a grey outline when it is inactive. The symbol is hidden
 * from screen readers, so the text beside it has to carry the meaning.
 */
import CoinOutline from '@tabler/icons/outline/coins.svg';
import GiftOutline from '@tabler/icons/outline/gift.svg';
import TicketOutline from '@tabler/icons/outline/ticket.svg';
import Ticket from 'fluentui-emoji/icons/flat/admission-tickets.svg';
import Coin from 'fluentui-emoji/icons/flat/coin.svg';
import Gift from 'fluentui-emoji/icons/flat/wrapped-gift.svg';
import { View } from 'react-native';

import { Theme } from '@/components/theme/Theme';

/**
 * The keys are also the permitted values of the `name` prop. A new symbol needs both variants,
 * because `WalletIcon` picks one of them by `isActive`.
 */
const icons = {
  coin: { ColorIcon: Coin, OutlineIcon: CoinOutline },
  gift: { ColorIcon: Gift, OutlineIcon: GiftOutline },
  coupon: { ColorIcon: Ticket, OutlineIcon: TicketOutline },
};

type Props = { name: keyof typeof icons; size: number; isActive?: boolean };

export function WalletIcon({ name, size, isActive = true }: Props) {
  const { ColorIcon, OutlineIcon } = icons[name];
  return (
    <View aria-hidden>
      {isActive ? (
        <ColorIcon width={size} height={size} />
      ) : (
        <OutlineIcon width={size} height={size} color={Theme.Colors.brand.gray200} strokeWidth={1.5} />
      )}
    </View>
  );
}
