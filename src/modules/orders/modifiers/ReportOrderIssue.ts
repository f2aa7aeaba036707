import { snackBar_lang } from '@/core/snackbar/messages';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import type { LongTextModifier } from '@/modules/modals/longText/types';
import { Language } from '@/texts/Language';

import { submitMedicineOrderReport } from '../reportService';

export const ReportOrderIssue: LongTextModifier<'ReportOrderIssue'> = (host) => ({
  defaultData: { secondaryActionTitle: Language.get('txt261'), primaryActionTitle: Language.get('txt275') },
  getHeadingProps: () => ({ heading: Language.get('txt274') }),
  async primaryAction() {
    if (host.state.isLoading) return;
    host.setState({ isLoading: true });
    try {
      await submitMedicineOrderReport(undefined, { orderid: host.params.orderid, remarks: host.state.text.trim() });
      showMessage(snackBar_lang.order_reportSuccess);
      host.close();
    } catch {
      showError(Language.get('txt354'));
    }
    host.setState({ isLoading: false });
  },
});
