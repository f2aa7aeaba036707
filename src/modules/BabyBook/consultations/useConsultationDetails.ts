import { getPhilippineToday } from '@/core/clock';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { showError } from '@/core/snackbar/showMessage';
import { toPhilippineDay } from '@/modules/healthRecords/babies/age';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { BabyBookService } from '@/modules/healthRecords/service';
import { useBabyRead } from '@/modules/healthRecords/useBabyRead';

import type { ConsultationParams } from '../routeNames';
import { useConsultationPolling } from '../useConsultationPolling';

const fetchFailed = 'An unexpected error occurred when fetching consultation details.';

const wasYesterday = ({ starttime, endtime, date }: PastConsultation) =>
  getPhilippineToday().diff(toPhilippineDay(starttime || endtime || date), 'day') === 1;

/** One visit, kept fresh while its screen is in front. */
export function useConsultationDetails({ token = '', pqeid = '' }: Partial<ConsultationParams> = {}) {
  const reading = useBabyRead(() => BabyBookService.getConsultationDetails({ token, pqeid }), [token, pqeid]);
  useConsultationPolling(reading);
  useOnBecomingTrue(reading.hasFailed, () => void showError(fetchFailed, { instanceID: 'visit' }));
  return { ...reading, isConsultationYesterday: !!reading.value && wasYesterday(reading.value) };
}
