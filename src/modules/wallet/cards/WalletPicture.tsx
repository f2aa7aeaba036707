/*
 * Looks up a pair of drawings by the `of` prop and renders one of them at the given size. Screen
 * readers skip the picture, so its meaning has to be in nearby text.
 */
import NeutralCoin from '@tabler/icons/outline/coins.svg';
import NeutralGift from '@tabler/icons/outline/gift.svg';
import NeutralTicket from '@tabler/icons/outline/ticket.svg';
import Ticket from 'fluentui-emoji/icons/flat/admission-tickets.svg';
import Coin from 'fluentui-emoji/icons/flat/coin.svg';
import Gift from 'fluentui-emoji/icons/flat/wrapped-gift.svg';
import { View } from 'react-native';

import { Theme } from '@/components/theme/Theme';

/**
 * The order in each pair matters: first the coloured drawing, then the neutral one. `as const`
 * keeps the pairs as tuples, so that destructuring gives each position its own type.
 */
const pictures = { coin: [Coin, NeutralCoin], gift: [Gift, NeutralGift], coupon: [Ticket, NeutralTicket] } as const;

type Props = { of: keyof typeof pictures; size: number; isActive?: boolean };

/** In colour, or as a grey line for what can't be used. */
export function WalletPicture({ of, size, isActive = true }: Props) {
  const [Active, Neutral] = pictures[of];
  return (
    <View aria-hidden>
      {isActive ? (
        <Active width={size} height={size} />
      ) : (
        <Neutral width={size} height={size} color={Theme.Colors.brand.gray200} strokeWidth={1.5} />
      )}
    </View>
  );
}
