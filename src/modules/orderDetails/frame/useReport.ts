import { useNavigation, useRoute } from '@react-navigation/native';
import { useRef } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { returnTo } from '@/core/navigation/returnTo';
import { showMessage } from '@/core/snackbar/showMessage';
import { snackBar_Lang } from '@/modules/orders/helpers';
import { submitMedicineOrderReport } from '@/modules/orders/reportService';
import type { OptionalPatientRecord } from '@/modules/orders/service';
import { Language } from '@/texts/Language';

type ReportedOrder = {
  order: { orderid?: string };
  /** The patient record for which the order was placed, if there is one. */
  tokenObject?: OptionalPatientRecord;
};

/** Lets the patient report a problem with an order. */
export function useReport(
  { order: { orderid }, tokenObject }: ReportedOrder,
  submitReport = submitMedicineOrderReport,
) {
  const navigation = useNavigation();
  const route = useRoute();
  // The form closes before the report is sent. After a failure, the next form contains the same remarks.
  const unsentRemarksRef = useRef('');

  async function sendReport(remarks: string): Promise<boolean> {
    const isSent = await submitReport(tokenObject, { orderid, remarks }).then(
      () => true,
      () => false,
    );
    const message = isSent ? snackBar_Lang.reportSent : snackBar_Lang.reportFailed;
    // The message appears above the buttons, so wait until they have replaced the spinner.
    setTimeout(() => showMessage(message));
    return isSent;
  }

  const [closeFormAndSend, isReportingIssue] = useAsyncAction(async (remarks: string) => {
    returnTo(route);
    const isSent = await sendReport(remarks);
    unsentRemarksRef.current = isSent ? '' : remarks;
  });

  const onReportIssue = () =>
    navigation.navigate('Modal__LongTextForm', {
      heading: Language.get('txt274'),
      secondaryActionTitle: Language.get('txt261'),
      primaryActionTitle: Language.get('txt275'),
      initialText: unsentRemarksRef.current,
      PrimaryAction: closeFormAndSend,
    });

  return { onReportIssue, sendReport, isReportingIssue };
}
