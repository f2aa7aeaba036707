import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logEvent } from '@/core/logging/logging';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { useRead } from '@/core/reading/useRead';
import { hideMessage, showMessage } from '@/core/snackbar/showMessage';
import { wait } from '@/core/waits';
import { LogEventNames } from '@/modules/forms/constants';
import { isFieldValid, useForm } from '@/modules/forms/fieldKit/useForm';
import { useConfirmExit } from '@/modules/modals/confirmation/useConfirmExit';
import { getHPExpressCatalog, submitHPExpressForm } from '@/modules/orders/labs/service';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import { fetchPartners } from '@/modules/orders/partners/service';
import { OrderScreenNames } from '@/modules/orders/routeNames';

import { blockedAlert, tellIfTooLate } from '../../blockedDates';
import { unableToSubmit } from '../../constants';
import { expressPayloadOf, firstFormData, patientsText } from '../../express/expressForm';
import { FieldNames as F } from '../../express/fieldNames';

const LOAD_PAUSE = 400;
export const LAST_STEP = 3;

/** What each step asks for. The service, step 0, was chosen before. */
const fieldsByStep = [
  [],
  [F.patients],
  [F.location, F.dateAndTime, F.contactPerson, F.mobileNumber, F.street, F.city],
  [F.tnc],
];

const log = (event: string, data = {}) => logEvent(`FS_HPExpress_${event}`)(data);

export function useExpressBooking({ token, uploadid }: Parameters<typeof firstFormData>[0] = {}) {
  const navigation = useNavigation();
  const ownScreen = useOwnScreen();
  const { formData, contextFormData, setFormData, formActions, scrollRef } = useForm();
  const [step, setStep] = useState(1);
  /** The patients as they were at first, for as long as nothing more is filled in. */
  const [untouched, setUntouched] = useState<string>();
  const formSharedActions = useMemo(
    () => ({ createFormPayload: () => expressPayloadOf(contextFormData.getState()) }),
    [contextFormData],
  );

  const catalog = useRead(
    async (isAskedFor) => {
      if (!isAskedFor) await wait(LOAD_PAUSE);
      await getHPExpressCatalog();
      const first = firstFormData({ token, uploadid });
      setFormData(first);
      setUntouched(patientsText(first));
    },
    [token, uploadid, setFormData],
  );
  // The laboratory may have closed for today since the app's start.
  useRead(fetchPartners, [], { enabled: catalog.isSettled });
  useEffect(() => void log('Entry'), []);

  const [submit, submitting] = useAsyncAction(async () => {
    const partnercode = VXPartnerCodes.vxhpexpress;
    const alert = blockedAlert(partnercode);
    if (alert) {
      log(LogEventNames.Blocked, { partnercode });
      return navigation.navigate(...alert);
    }
    if (tellIfTooLate(formData.dateAndTime?.value)) {
      formActions.setFormField(F.dateAndTime, { value: null, extraInfo: null, valid: false });
      return setStep(LAST_STEP - 1);
    }
    log(LogEventNames.Attempt);
    hideMessage();
    const placed = await submitHPExpressForm(formSharedActions.createFormPayload()).catch(() => undefined);
    log(placed ? LogEventNames.Success : LogEventNames.Fail);
    if (!placed) return showMessage(unableToSubmit);
    const params = { orderid: placed.orderid, __fromSuccessfulOrder: true };
    ownScreen.replace(OrderScreenNames.OrderDetails_VXHPExpress, params);
  });

  const canGoOn =
    catalog.isLoaded && !submitting && !!fieldsByStep[step]?.every((name) => isFieldValid(formData[name]));
  const close = useConfirmExit(() => catalog.isLoaded && patientsText(formData) !== untouched);
  function showMissing() {
    if (!catalog.isLoaded || submitting) return;
    formActions.showMissing(fieldsByStep[step] ?? []);
    // Each patient has a form of their own.
    if (step === 1) formActions.setFormField(F.patients, (held) => ({ presses: (held?.presses ?? 0) + 1 }));
  }

  return {
    ...{ step, catalog, canGoOn, submitting, close },
    form: { formContext: contextFormData, formActions, formSharedActions, formScrollRef: scrollRef },
    back: () => (step > 1 ? setStep(step - 1) : close()),
    goOn() {
      if (!canGoOn) return showMissing();
      if (step === LAST_STEP) return void submit();
      setUntouched(undefined);
      setStep(step + 1);
    },
  };
}
