import type { BadDays } from '@test/badDay/BadDay';
import type { RouteSamples } from '@test/phone/RouteSamples';

import { RedeemableTypes } from './constants';
import { getRewardItems } from './loyalty/service';
import { ScreenNames } from './routeNames';
import { getAllGiftCards } from './service';

export const samples: RouteSamples = {
  [ScreenNames.RedeemableDetail]: async () => {
    const [card] = await getAllGiftCards();
    return { type: 'giftcard', redeemCode: card?.redeem_code ?? '' };
  },
};

export const badDays: BadDays = {
  'MyWallet/Coupons': { route: ScreenNames.MyWallet, params: () => ({ selectedID: 'Coupons' }) },
  'MyWallet/Rewards': { route: ScreenNames.MyWallet, params: () => ({ selectedID: 'Rewards' }) },
  'RedeemableDetail/Reward': {
    route: ScreenNames.RedeemableDetail,
    params: async () => ({ type: RedeemableTypes.Reward, redeemCode: (await getRewardItems())[0]?.code }),
  },
};
