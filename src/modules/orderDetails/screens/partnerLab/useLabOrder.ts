import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { FileCardProps } from '@/modules/files/card/types';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { extraFileCardAttributes, PageTypes } from '@/modules/files/kinds';
import { getTitleHeader } from '@/modules/files/titles';
import { submitDiagnosticOrderReport } from '@/modules/orders/reportService';
import type { OrderRecord } from '@/modules/orders/schemas';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { useReport } from '../../frame/useReport';
import { type OrderParams, useOrderDetails } from '../../useOrderDetails';

export type PartnerLabDetails = ReturnType<typeof useLabOrder>;

const defaultTitleProps = { title: 'Lab Request' };

export function useLabOrder(params: OrderParams) {
  const details = useOrderDetails(params);
  const { order, tokenObject } = details;
  const { loaId, lastUpdated } = order as OrderParams & { lastUpdated?: string };
  const { doctor, patient } = useDoctorAndPatient(order.selectedToken);
  // Files are cached by the token of the patient record, or as "account" if the account itself owns them.
  const cachedFiles = useAppSelector((state) => state.Files.cache.session?.[tokenObject?.token ?? 'account']);
  const storedResults = useAppSelector((state) => (loaId ? state.Files.labresults.account?.[loaId] : undefined));
  const reportActions = useReport(details, submitDiagnosticOrderReport);

  // Fetch the results again when `lastUpdated` changes, because a changed order can have new results.
  const resultsQuery = useQuery(() => GetFiles.labresults({ params: { loaId } }), [loaId, lastUpdated], {
    enabled: !!loaId && !!lastUpdated,
  });

  const doctorName = doctor?.displayname || doctor?.name || '';
  const ownerProps = { token: tokenObject?.token, patientName: patient?.displayname };

  // If the file is not in the cache yet, only its type and its id are known.
  const createFileProps = (uploadid = '') => ({ pagetype: PageTypes.labtest, ...cachedFiles?.[uploadid], uploadid });
  function createDoctorFileProps(uploadid: string): FileCardProps {
    const file = createFileProps(uploadid);
    const titleProps = doctorName ? { doctorName, titleHeader: getTitleHeader(file) } : defaultTitleProps;
    return { ...file, ...ownerProps, ...titleProps };
  }
  const doctorFiles = order.files ?? [];
  const uploadedFiles = order.prescriptions ?? [];
  // Only an order with a doctor's lab request has a token.
  const labRequests: FileCardProps[] = order.token
    ? doctorFiles.map(createDoctorFileProps)
    : uploadedFiles.map(({ uploadid }) => ({ ...createFileProps(uploadid), ...defaultTitleProps }));

  const results = (storedResults ?? []).map(
    (result): FileCardProps => ({
      ...result,
      ...extraFileCardAttributes.labresults,
      ...ownerProps,
      doctorName: '',
    }),
  );

  const coupon = {
    orderIDText: formatOrderID(order),
    birthdayText: formatBirthday(order, patient?.birthdate),
    doctorName,
  };
  return { ...details, ...reportActions, labRequests, results, resultsQuery, coupon };
}

/** Returns the order number until the laboratory has assigned an endorsement code. */
function formatOrderID({ hpEndorsementId, loaId, orderrefno, orderid = '' }: OrderRecord): string {
  if (hpEndorsementId) return hpEndorsementId;
  const orderNumber = loaId || orderrefno || orderid;
  return orderNumber.replace(/.{4}(?=.)/g, '$& ');
}

function formatBirthday({ orderData: patients = [] }: OrderRecord, recordBirthdate?: string): string {
  const birthday = toInstant(recordBirthdate || '');
  if (birthday.isValid()) return birthday.format(dateFormat);
  // The birthdate in an order has a time, so convert it to Philippine time.
  return patients.length === 1 ? toPhil(patients[0]?.birthdate, dateFormat) : '';
}
