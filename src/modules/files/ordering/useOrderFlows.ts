/*
 * Supplies the press handlers that lead from a prescription or lab request to an order. Most of
 * them navigate straight away and hand the file over in the route params. Ordering medicines
 * depends on a feature flag: it either fills the basket, which is asynchronous and navigates
 * later, or opens a form.
 */
import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';

import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { RouteArgs } from '@/core/navigation/Route';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { store } from '@/core/store/store';
import { addPrescriptionPharmacyFlow } from '@/modules/orders/basket/addPrescriptionPharmacyFlow';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';

/** Returns functions that order medicines or lab tests with a prescription or a lab request. */
export function useOrderFlows() {
  const navigation = useNavigation();
  const route = useRoute();

  const [addToBasket, isAddingToBasket] = useAsyncAction(({ uploadid, token, coupons }: ViewerParams) => {
    // The patient may open another screen while the prescription is being added.
    const navigateWhenFocused = async (...[routeName, params]: RouteArgs) => {
      // If the wait gives a falsy result, the navigation is dropped and nothing else happens.
      if (await waitUntilFocusedOrClosed(route)) navigation.dispatch(CommonActions.navigate(routeName, params));
    };
    return addPrescriptionPharmacyFlow({ uploadid, token, coupons, navigation: { navigate: navigateWhenFocused } });
  });

  return {
    isAddingToBasket,
    // Wraps a press handler in another one. The connection is read from the store at the moment of
    // the press, so the result is current even if the component hasn't rendered since the
    // connection changed.
    withInternetCheck: (handlePress: () => void) => () => {
      if (store.getState().Connection.hasInternet) handlePress();
      else navigation.navigate('Modal__NoInternet');
    },
    // `coupons` falls back to the file's own ones when it is omitted or undefined. Without a file,
    // the basket flow receives only `coupons`, because spreading undefined adds no fields.
    orderMedicines(file?: ViewerParams, coupons = file?.coupons) {
      if (State_FeatureFlags.app_vxpharmacyv35) void addToBasket({ ...file, coupons });
      else navigation.navigate('FormScreen', { formType: 'MedicineOrders', prescriptionDetails: file }, { pop: true });
    },
    chooseOrderType: (file: ViewerParams) => navigation.navigate(OrderScreenNames.OrderTypeSwitch, file),
    bookLabTest(file: ViewerParams | undefined, __analyticsSource: 'filecard' | 'order_button' | 'chat') {
      // `as const` keeps `formType` and the entry point as literal types instead of widening them
      // to `string`.
      const params = {
        formType: 'Services__HomeService',
        prescriptionDetails: file,
        specialEntryPoints: ['hp_generic'],
        __analyticsSource,
      } as const;
      navigation.navigate('FormScreen', params, { pop: true });
    },
    openLabBooking: ({ orderid, token }: ViewerParams) =>
      navigation.navigate(OrderScreenNames.LabOrderDetails, { orderid, selectedToken: token }),
  };
}
