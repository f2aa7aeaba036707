import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logEvent } from '@/core/logging/logging';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { useQuery } from '@/core/reading/useQuery';
import { hideMessage, showMessage } from '@/core/snackbar/showMessage';
import { wait } from '@/core/waits';
import { LogEventNames } from '@/modules/forms/constants';
import { isFieldValid, useForm } from '@/modules/forms/fieldKit/useForm';
import { useConfirmExit } from '@/modules/modals/confirmation/useConfirmExit';
import { getHPExpressCatalog, submitHPExpressForm } from '@/modules/orders/labs/service';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import { fetchPartners } from '@/modules/orders/partners/service';
import { OrderScreenNames } from '@/modules/orders/routeNames';

import { getBlockedTodayAlert, showErrorIfTooLate } from '../../blockedDates';
import { submitErrorSnackbar } from '../../constants';
import {
  createExpressPayload,
  createInitialFormData,
  type LabRequestIDs,
  serializePatients,
} from '../../express/expressForm';
import { FieldNames } from '../../express/fieldNames';

const INITIAL_FETCH_DELAY_MS = 400;

const PATIENTS_STEP = 1;
const BOOKING_STEP = 2;
export const LAST_STEP = 3;

/** The fields of each step. In step 0, the patient selects the service. This happens before the form opens. */
const fieldsByStep = [
  [],
  [FieldNames.patients],
  [
    FieldNames.location,
    FieldNames.dateAndTime,
    FieldNames.contactPerson,
    FieldNames.mobileNumber,
    FieldNames.street,
    FieldNames.city,
  ],
  [FieldNames.tnc],
];

const logBookingEvent = (event: string, data = {}) => logEvent(`FS_HPExpress_${event}`)(data);

/** The state and the actions of an express booking. The booking can start with a doctor's lab request. */
export function useExpressBooking({ token, uploadid }: LabRequestIDs = {}) {
  const navigation = useNavigation();
  const ownScreen = useScreenActions();
  const { formData, contextFormData, setFormData, formActions, scrollRef } = useForm();
  const [step, setStep] = useState(PATIENTS_STEP);
  /** The patients as they were when the form opened. If they have changed, `close` asks for a confirmation. */
  const [serializedInitialPatients, setSerializedInitialPatients] = useState<string>();
  const formSharedActions = useMemo(
    () => ({ createFormPayload: () => createExpressPayload(contextFormData.getState()) }),
    [contextFormData],
  );

  const catalogQuery = useQuery(
    async (isRefresh) => {
      if (!isRefresh) await wait(INITIAL_FETCH_DELAY_MS);
      await getHPExpressCatalog();
      const initialFormData = createInitialFormData({ token, uploadid });
      setFormData(initialFormData);
      setSerializedInitialPatients(serializePatients(initialFormData));
    },
    [token, uploadid, setFormData],
  );
  // The partners' data contains the days on which the laboratory accepts no orders. These days may have changed since
  // the app started.
  useQuery(fetchPartners, [], { enabled: catalogQuery.isSettled });
  useEffect(() => void logBookingEvent('Entry'), []);

  const [submit, isSubmitting] = useAsyncAction(async () => {
    const partnercode = VXPartnerCodes.vxhpexpress;
    const blockedTodayAlert = getBlockedTodayAlert(partnercode);
    if (blockedTodayAlert) {
      logBookingEvent(LogEventNames.Blocked, { partnercode });
      return navigation.navigate(...blockedTodayAlert);
    }
    const isTooLate = showErrorIfTooLate(formData.dateAndTime?.value);
    if (isTooLate) {
      formActions.setFormField(FieldNames.dateAndTime, { value: null, extraInfo: null, valid: false });
      return setStep(BOOKING_STEP);
    }

    logBookingEvent(LogEventNames.Attempt);
    hideMessage();
    const placedOrder = await submitHPExpressForm(formSharedActions.createFormPayload()).catch(() => undefined);
    logBookingEvent(placedOrder ? LogEventNames.Success : LogEventNames.Fail);
    if (!placedOrder) return showMessage(submitErrorSnackbar);
    const params = { orderid: placedOrder.orderid, __fromSuccessfulOrder: true };
    ownScreen.replace(OrderScreenNames.OrderDetails_VXHPExpress, params);
  });

  const stepFields = fieldsByStep[step] ?? [];
  const isReady = catalogQuery.isLoaded && !isSubmitting;
  const canContinue = isReady && stepFields.every((fieldName) => isFieldValid(formData[fieldName]));
  const close = useConfirmExit(
    () => catalogQuery.isLoaded && serializePatients(formData) !== serializedInitialPatients,
  );

  function showMissingFields() {
    if (!isReady) return;
    formActions.showMissing(stepFields);
    // Each patient has a separate form, which marks its missing fields when `failedContinueAttempts` changes.
    if (step === PATIENTS_STEP) {
      formActions.setFormField(FieldNames.patients, (field) => ({
        failedContinueAttempts: (field?.failedContinueAttempts ?? 0) + 1,
      }));
    }
  }
  function openPreviousStep() {
    if (step > PATIENTS_STEP) setStep(step - 1);
    else close();
  }
  function openNextStep() {
    if (!canContinue) return showMissingFields();
    if (step === LAST_STEP) return void submit();
    // From now on, `close` always asks for a confirmation, even if the patient has changed nothing.
    setSerializedInitialPatients(undefined);
    setStep(step + 1);
  }

  return {
    step,
    catalogQuery,
    canContinue,
    isSubmitting,
    close,
    openPreviousStep,
    openNextStep,
    formProviderProps: { formContext: contextFormData, formActions, formSharedActions, formScrollRef: scrollRef },
  };
}
