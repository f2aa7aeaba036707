import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';

import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { RouteArgs } from '@/core/navigation/Route';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { store } from '@/core/store/store';
import { addPrescriptionPharmacyFlow } from '@/modules/orders/basket/addPrescriptionPharmacyFlow';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';

/** The ways from a doctor's file into an order, for the buttons on its card and under its viewer. */
export function useOrderFlows() {
  const navigation = useNavigation();
  const route = useRoute();

  const [fillBasket, loading] = useAsyncAction(({ uploadid, token, coupons }: ViewerParams) => {
    const navigate = async (...[name, params]: RouteArgs) => {
      if (await waitForFocus(route)) navigation.dispatch(CommonActions.navigate(name, params));
    };
    return addPrescriptionPharmacyFlow({ uploadid, token, coupons, navigation: { navigate } });
  });

  return {
    /** Whether a prescription is on its way into the basket. */
    loading,
    whenOnline: (action: () => void) => () => {
      if (store.getState().Connection.hasInternet) action();
      else navigation.navigate('Modal__NoInternet');
    },
    orderMedicines(file?: ViewerParams, coupons = file?.coupons) {
      if (State_FeatureFlags.app_vxpharmacyv35) void fillBasket({ ...file, coupons });
      else navigation.navigate('FormScreen', { formType: 'MedicineOrders', prescriptionDetails: file }, { pop: true });
    },
    chooseOrderType: (file: ViewerParams) => navigation.navigate(OrderScreenNames.OrderTypeSwitch, file),
    bookLabTest: (file: ViewerParams | undefined, __analyticsSource: 'filecard' | 'order_button' | 'chat') =>
      navigation.navigate(
        'FormScreen',
        {
          formType: 'Services__HomeService',
          prescriptionDetails: file,
          specialEntryPoints: ['hp_generic'],
          __analyticsSource,
        },
        { pop: true },
      ),
    openLabOrder: ({ orderid, token }: ViewerParams) =>
      navigation.navigate(OrderScreenNames.LabOrderDetails, { orderid, selectedToken: token }),
  };
}
