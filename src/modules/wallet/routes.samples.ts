/*
 * Supplies the parameters with which tests open the wallet's screens, either one sample per route
 * or several named cases of the same route. Items that a screen needs are fetched when the
 * function is called.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

import { RedeemableTypes } from './constants';
import { getRewardItems } from './loyalty/service';
import { ScreenNames } from './routeNames';
import { getAllGiftCards } from './service';

export const samples: RouteSamples = {
  [ScreenNames.RedeemableDetail]: async () => {
    const [giftCard] = await getAllGiftCards();
    // Without gift cards, the code is an empty string, so the parameter keeps its type.
    return { type: 'giftcard', redeemCode: giftCard?.redeem_code ?? '' };
  },
};

export const resilienceCases: ResilienceCases = {
  'MyWallet/Coupons': { route: ScreenNames.MyWallet, params: () => ({ selectedID: 'Coupons' }) },
  'MyWallet/Rewards': { route: ScreenNames.MyWallet, params: () => ({ selectedID: 'Rewards' }) },
  'RedeemableDetail/Reward': {
    route: ScreenNames.RedeemableDetail,
    params: async () => {
      const [reward] = await getRewardItems();
      return { type: RedeemableTypes.Reward, redeemCode: reward?.code };
    },
  },
};
