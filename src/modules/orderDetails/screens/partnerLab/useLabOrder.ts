import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { FileCardProps } from '@/modules/files/card/types';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { extraFileCardAttributes, PageTypes } from '@/modules/files/kinds';
import { getTitleHeader } from '@/modules/files/titles';
import { submitDiagnosticOrderReport } from '@/modules/orders/reportService';
import type { OrderRecord } from '@/modules/orders/schemas';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { useReport } from '../../frame/useReport';
import { type KnownOrder, useOrderDetails } from '../../useOrderDetails';

export type LabOrder = ReturnType<typeof useLabOrder>;

/** An order with the partner laboratory: its files, its results, and what its coupon says. */
export function useLabOrder(known: KnownOrder) {
  const details = useOrderDetails(known);
  const { order, tokenObject } = details;
  const { loaId, lastUpdated } = order as KnownOrder & { lastUpdated?: string };
  const { doctor, patient } = useDoctorAndPatient(order.selectedToken);
  const cache = useAppSelector((state) => state.Files.cache.session?.[tokenObject?.token ?? 'account']);
  const released = useAppSelector((state) => (loaId ? state.Files.labresults.account?.[loaId] : undefined));
  const report = useReport(details, submitDiagnosticOrderReport);

  const readResults = () => GetFiles.labresults({ params: { loaId } });
  // A changed order may have others.
  const reading = useRead(readResults, [loaId, lastUpdated], { enabled: !!loaId && !!lastUpdated });

  const doctorName = doctor?.displayname || doctor?.name || '';
  const owner = { token: tokenObject?.token, patientName: patient?.displayname };
  const untitled = { title: 'Lab Request' };
  // The patient's files may not have been listed yet.
  const requestOf = (uploadid = '') => ({ pagetype: PageTypes.labtest, ...cache?.[uploadid], uploadid });
  const requests: FileCardProps[] = order.token
    ? (order.files ?? []).map(requestOf).map((request) => ({
        ...request,
        ...owner,
        ...(doctorName ? { doctorName, titleHeader: getTitleHeader(request) } : untitled),
      }))
    : (order.prescriptions ?? []).map(({ uploadid }) => ({ ...requestOf(uploadid), ...untitled }));
  const results: FileCardProps[] = (released ?? []).map((result) => ({
    ...result,
    ...extraFileCardAttributes.labresults,
    ...owner,
    doctorName: '',
  }));

  const coupon = { orderIDText: orderIDTextOf(order), birthdayText: birthdayOf(order, patient?.birthdate), doctorName };
  return { ...details, ...report, requests, results, reading, coupon };
}

const orderIDTextOf = ({ hpEndorsementId, loaId, orderrefno, orderid = '' }: OrderRecord): string =>
  hpEndorsementId || (loaId || orderrefno || orderid).replace(/.{4}(?=.)/g, '$& ');

/** A patient record holds a calendar day, an order an instant. */
function birthdayOf({ orderData: patients = [] }: OrderRecord, ofRecord?: string): string {
  if (ofRecord && toInstant(ofRecord).isValid()) return toInstant(ofRecord).format(dateFormat);
  return patients.length === 1 ? toPhil(patients[0]?.birthdate, dateFormat) : '';
}
