import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { StackActions } from '@/core/navigation/StackActions';
import { OrdersService } from '@/modules/orders/OrdersService';
import { cancelDiagnosticOrder, cancelMedicineOrder } from '@/modules/orders/reportService';
import { Language } from '@/texts/Language';

import { navigateToServices } from '../../outcomes';
import { askForBetter, askWhatHappened } from '../items';
import { CancellationForm, type CancellationWords, reason } from './CancellationForm';

const outcomes = {
  success: 'Your order has been successfully cancelled',
  failure: 'Sorry, there was an error with cancelling your transaction. Please try again.',
};

export class PharmacyCancellation extends CancellationForm<'PharmacyCancellation'> {
  static subject = ['orderData'];

  protected id = this.context.props.route.params.orderData.orderid;
  protected words: CancellationWords = {
    question: Language.get('txt704'),
    reasons: [
      reason('add_prescription', 'txt716', 'txt857'),
      reason('wrong_prescription', 'txt717', 'txt858'),
      reason('cancel_delivery', 'txt718'),
      reason('expensive', 'txt719'),
    ],
    placeholder: `${askForBetter}\n`,
    cancel: Language.get('txt711'),
    keep: Language.get('txt710'),
    confirmation: { heading: Language.get('txt270'), subheading: Language.get('txt271') },
    ...outcomes,
  };

  protected async cancel(why: string) {
    const { tokenObject, orderData } = this.context.props.route.params;
    await cancelMedicineOrder(tokenObject, { orderid: orderData.orderid, reason: why });
    OrdersService.getOrders().catch(() => {});
    return true;
  }

  protected leave() {
    const cancelledOrders = StackActions.replace('Pharmacy/Transactions', { selectedTab: 'cancelled' });
    if (State_FeatureFlags.app_vxpharmacyv35) dispatchFrom(this.context.props.route, cancelledOrders);
    else navigateToServices();
  }
}

export class LabCancellation extends CancellationForm<'LabCancellation'> {
  static subject = ['orderData'];

  protected id = this.context.props.route.params.orderData.orderid;
  protected words: CancellationWords = {
    question: Language.get('txt705'),
    reasons: [
      reason('another_lab', 'txt721'),
      reason('wrong_lab', 'txt722'),
      reason('cancel_lab', 'txt723'),
      reason('expensive', 'txt724'),
    ],
    placeholder: askWhatHappened,
    cancel: Language.get('txt713'),
    keep: Language.get('txt712'),
    confirmation: { heading: Language.get('txt707') },
    ...outcomes,
  };

  /** The laboratory's call takes no reason. */
  protected async cancel() {
    const { tokenObject, orderData } = this.context.props.route.params;
    await cancelDiagnosticOrder(tokenObject, orderData);
    return true;
  }

  protected leave = navigateToServices;
}
