import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useModalController } from '@/core/modalStack/contexts';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { DataRequest } from '@/modules/healthRecords/schemas';
import { BabyBookService } from '@/modules/healthRecords/service';

import { showUnexpectedError } from '../showUnexpectedError';
import { dataRequestSentModal } from './DataRequestSent';

const daysBetweenRequests = 7;

/** `requestData` asks the doctor to enter the baby's data. Disable its button while `requestWithinLastWeek` is true. */
export function useLastDataRequest(token: string, dataType: DataRequest['type'], onModalClose?: () => void) {
  const modals = useModalController();
  const lastDataRequestDate = useAppSelector((state) => state.BabyBook.lastDataRequestDate[token]?.[dataType]);
  const daysSinceRequest = lastDataRequestDate
    ? getCurrentTime().diff(toInstant(lastDataRequestDate), 'day')
    : undefined;
  const requestWithinLastWeek = daysSinceRequest !== undefined && daysSinceRequest < daysBetweenRequests;

  const showConfirmation = () => modals.push(dataRequestSentModal, { options: { dataType, onModalClose } });
  const [requestData] = useAsyncAction(() => {
    const request = BabyBookService.sendDoctorDataRequest({ token, type: dataType });
    return request.then(showConfirmation, showUnexpectedError);
  });
  return { lastDataRequestDate, requestWithinLastWeek, requestData };
}
