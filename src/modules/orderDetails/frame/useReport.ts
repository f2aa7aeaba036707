import { useNavigation, useRoute } from '@react-navigation/native';
import { useRef } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { returnTo } from '@/core/navigation/returnTo';
import { showMessage } from '@/core/snackbar/showMessage';
import { snackBar_Lang } from '@/modules/orders/helpers';
import { submitMedicineOrderReport } from '@/modules/orders/reportService';
import type { OrderToken } from '@/modules/orders/service';
import { Language } from '@/texts/Language';

type Subject = { order: { orderid?: string }; tokenObject?: OrderToken };

/** Asks what went wrong with an order, sends that and tells how it went. */
export function useReport({ order: { orderid }, tokenObject: record }: Subject, submit = submitMedicineOrderReport) {
  const navigation = useNavigation();
  const route = useRoute();
  // The form has closed by the time a report fails.
  const unsent = useRef('');

  async function sendReport(remarks: string): Promise<boolean> {
    const isSent = await submit(record, { orderid, remarks }).then(
      () => true,
      () => false,
    );
    // Once the content is back, with the host of these messages.
    setTimeout(() => showMessage(snackBar_Lang[isSent ? 'reportSent' : 'reportFailed']));
    return isSent;
  }

  const [submitReport, isReporting] = useAsyncAction(async (remarks: string) => {
    returnTo(route);
    unsent.current = (await sendReport(remarks)) ? '' : remarks;
  });

  const onReportIssue = () =>
    navigation.navigate('Modal__LongTextForm', {
      heading: Language.get('txt274'),
      secondaryActionTitle: Language.get('txt261'),
      primaryActionTitle: Language.get('txt275'),
      initialText: unsent.current,
      PrimaryAction: submitReport,
    });

  return { onReportIssue, sendReport, isReporting };
}
