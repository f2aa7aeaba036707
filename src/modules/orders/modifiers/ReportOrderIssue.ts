/*
 * Sends the patient's remarks on an order from a long text modal. Success shows a notice and
 * closes the modal, while a failure shows an error and leaves the modal open for another try.
 */
import { snackBar_lang } from '@/core/snackbar/messages';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import type { LongTextSettingsFactory } from '@/modules/modals/longText/types';
import { Language } from '@/texts/Language';

import { submitMedicineOrderReport } from '../reportService';

export const ReportOrderIssue: LongTextSettingsFactory<'ReportOrderIssue'> = (modal) => ({
  defaultData: { secondaryActionTitle: Language.get('txt261'), primaryActionTitle: Language.get('txt275') },
  getHeadingProps: () => ({ heading: Language.get('txt274') }),
  async primaryAction() {
    // Ignores further presses while a report is on its way, so that it isn't sent twice.
    if (modal.state.isLoading) return;
    modal.setState({ isLoading: true });
    const report = { orderid: modal.params.orderid, remarks: modal.state.text.trim() };
    // Without a patient record, the request uses the account's access token.
    const noPatientRecord = undefined;
    try {
      await submitMedicineOrderReport(noPatientRecord, report);
      showMessage(snackBar_lang.order_reportSuccess);
      modal.close();
    } catch {
      showError(Language.get('txt354'));
    } finally {
      // Also runs after a failure, as otherwise the check at the top would block the next try.
      modal.setState({ isLoading: false });
    }
  },
});
