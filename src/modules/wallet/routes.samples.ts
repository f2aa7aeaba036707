import type { RouteSamples } from '@test/phone/RouteSamples';

import { ScreenNames } from './routeNames';
import { getAllGiftCards } from './service';

export const samples: RouteSamples = {
  [ScreenNames.RedeemableDetail]: async () => {
    const [card] = await getAllGiftCards();
    return { type: 'giftcard', redeemCode: card?.redeem_code ?? '' };
  },
};
