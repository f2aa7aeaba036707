import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useModalController } from '@/core/modalStack/contexts';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { DataRequest } from '@/modules/healthRecords/schemas';
import { BabyBookService } from '@/modules/healthRecords/service';

import { showUnexpectedError } from '../showUnexpectedError';
import { dataRequestSentModal } from './DataRequestSent';

const waitingDays = 7;

/** Asks the doctor to enter a baby's records. The caller keeps its control from the parent within the waiting week. */
export function useLastDataRequest(token: string, dataType: DataRequest['type'], onModalClose?: () => void) {
  const modals = useModalController();
  const lastDataRequestDate = useAppSelector((state) => state.BabyBook.lastDataRequestDate[token]?.[dataType]);
  const requestWithinLastWeek = getCurrentTime().diff(toInstant(lastDataRequestDate ?? ''), 'day') < waitingDays;

  const [requestData] = useAsyncAction(() =>
    BabyBookService.sendDoctorDataRequest({ token, type: dataType }).then(
      () => modals.push(dataRequestSentModal, { options: { dataType, onModalClose } }),
      showUnexpectedError,
    ),
  );
  return { lastDataRequestDate, requestWithinLastWeek, requestData };
}
