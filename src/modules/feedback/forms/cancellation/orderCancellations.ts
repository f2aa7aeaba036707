/*
 * Defines the cancellation forms for medicine orders and diagnostic orders. Both take the order
 * from the route param `orderData` and leave the modal, the loading state and the drafts to
 * `CancellationForm`. Their requests signal failure by rejecting: `submitForm` in the base class
 * catches the rejection, shows the failure text and saves a draft. The forms differ in their
 * reasons, in what they send and in where they lead after a success.
 */
import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { StackActions } from '@/core/navigation/StackActions';
import { OrdersService } from '@/modules/orders/OrdersService';
import { cancelDiagnosticOrder, cancelMedicineOrder } from '@/modules/orders/reportService';
import { Language } from '@/texts/Language';

import { navigateToServices } from '../../leaveFeedback';
import { improvementPlaceholder, incidentPlaceholder } from '../items';
import { CancellationForm, type CancellationTexts, createReason } from './CancellationForm';

/**
 * Spread into the `texts` of both classes, so a change here affects both forms.
 */
const resultTexts = {
  success: 'Your order has been successfully cancelled',
  failure: 'Sorry, there was an error with cancelling your transaction. Please try again.',
};

export class PharmacyCancellation extends CancellationForm<'PharmacyCancellation'> {
  static restartParams = ['orderData'];

  /**
   * Read once when the form is constructed, so `orderData` must already be in the route params at
   * that point. The draft key ends with this id.
   */
  protected cancelledId = this.context.props.route.params.orderData.orderid;
  protected texts: CancellationTexts = {
    question: Language.get('txt704'),
    reasons: [
      createReason('add_prescription', 'txt716', 'txt857'),
      createReason('wrong_prescription', 'txt717', 'txt858'),
      createReason('cancel_delivery', 'txt718'),
      createReason('expensive', 'txt719'),
    ],
    placeholder: `${improvementPlaceholder}\n`,
    cancelButton: Language.get('txt711'),
    keepButton: Language.get('txt710'),
    confirmation: { heading: Language.get('txt270'), subheading: Language.get('txt271') },
    ...resultTexts,
  };

  protected async sendCancellation(reason: string) {
    const { tokenObject, orderData } = this.context.props.route.params;
    // Must be awaited: without it, a rejection would not reach `submitForm`, and the form would
    // report a success.
    await cancelMedicineOrder(tokenObject, { orderid: orderData.orderid, reason });
    // Update the list of orders in the store. The cancellation has succeeded even if this request fails.
    OrdersService.getOrders().catch(() => {});
    // Reached only if the cancellation request didn't reject. The refresh of the orders isn't
    // awaited, so it doesn't delay the success message.
    return true;
  }

  /**
   * Runs only after a success, once `waitUntilFocusedOrClosed` has resolved to a truthy value.
   * With the flag on, the list of orders takes the place of this form and opens on the tab
   * `cancelled`.
   */
  protected leaveForm() {
    const cancelledOrdersAction = StackActions.replace('Pharmacy/Transactions', { selectedTab: 'cancelled' });
    if (State_FeatureFlags.app_vxpharmacyv35) dispatchFromRoute(this.context.props.route, cancelledOrdersAction);
    else navigateToServices();
  }
}

export class LabCancellation extends CancellationForm<'LabCancellation'> {
  static restartParams = ['orderData'];

  protected cancelledId = this.context.props.route.params.orderData.orderid;
  protected texts: CancellationTexts = {
    question: Language.get('txt705'),
    reasons: [
      createReason('another_lab', 'txt721'),
      createReason('wrong_lab', 'txt722'),
      createReason('cancel_lab', 'txt723'),
      createReason('expensive', 'txt724'),
    ],
    placeholder: incidentPlaceholder,
    cancelButton: Language.get('txt713'),
    keepButton: Language.get('txt712'),
    confirmation: { heading: Language.get('txt707') },
    ...resultTexts,
  };

  /** Doesn't send the reason, because the back end has no field for it. */
  protected async sendCancellation() {
    const { tokenObject, orderData } = this.context.props.route.params;
    await cancelDiagnosticOrder(tokenObject, orderData);
    return true;
  }

  /**
   * A field that holds the function itself. The base class calls it as `this.leaveForm()`, without
   * arguments.
   */
  protected leaveForm = navigateToServices;
}
