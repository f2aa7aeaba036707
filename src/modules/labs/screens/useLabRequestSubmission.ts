/*
 * Takes a lab request from arrival to its next screen, in an order that matters: consent first,
 * then loading the doctor and patient, then submission. The first step runs once on mount, and the
 * answer from the terms screen starts the rest. Each outcome leaves this screen, except a
 * cancelled submission. For that case and for slow requests, a timer reveals an exit button,
 * because the back key is blocked.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useTimer } from '@/core/hooks/useTimer';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { store } from '@/core/store/store';
import { ScreenNames as TermsScreenNames } from '@/modules/modals/terms/constants';
import type { TermsResult } from '@/modules/modals/terms/types';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { type OrderRejection, submitDiagnosticsForm } from '@/modules/orders/service';
import { ensureDoctorAndPatient } from '@/modules/queueTokens/service';
import { ScreenNames as SelectorScreenNames } from '@/modules/selectors/routeNames';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

import { dataPolicyWithSubmitParams, hasConsented } from '../consent';
import { walkInScreenGroupParams } from '../constants';
import type { BlankRequestParams } from '../routeNames';
import { createOrderDetailsParams, getBlankLabRequestPayload } from '../walkIn/payloads';

/**
 * 15 seconds. The exit stays hidden at first, so that a normal submission can finish undisturbed.
 */
const EXIT_BUTTON_DELAY_MS = 15_000;

/**
 * Sends a doctor's lab request to the laboratory after the patient has agreed to the data policy. For an uploaded lab
 * request, opens the walk-in form instead.
 */
export function useLabRequestSubmission(params: BlankRequestParams) {
  const { token, uploadid, __selectorSource, mediaPayload } = params;
  const navigation = useNavigation();
  const ownScreen = useScreenActions();
  const isMounted = useIsMounted();
  // A ref rather than state, because it must block a second call before the next render. It stays
  // true after a failure, since the error screen replaces this one.
  const isSendingRef = useRef(false);
  const [isExitButtonVisible, setExitButtonVisible] = useState(false);
  const exitButtonTimer = useTimer();
  const startExitButtonTimer = () => exitButtonTimer.start(EXIT_BUTTON_DELAY_MS, () => setExitButtonVisible(true));
  // The back key does nothing on this screen.
  useBackKey(() => true);

  const openErrorScreen = (message: string) =>
    ownScreen.replace('Modal__TechnicalDifficulties', { issueDescription: `LabRequest | ${message}` });

  // Expects that the patient has consented; the check is in the callback of `returnTarget`, not
  // here.
  async function sendRequest(recordToken: string, fileID: string) {
    if (isSendingRef.current) return;
    isSendingRef.current = true;
    startExitButtonTimer();
    await ensureDoctorAndPatient(recordToken);
    // After the wait, the patient may have left. Without this check, a request could be submitted
    // from a closed screen.
    if (!isMounted()) return;

    // Read after the wait, so that the lookup sees the current state of the store and not the one
    // from before loading.
    const patientRecords = store.getState().Account.details.validTokenObjectsByToken;
    const patientRecord = patientRecords?.[recordToken];
    const payload = getBlankLabRequestPayload(recordToken, fileID);
    // The message ends in false if the account had no records at all, and in true if just this
    // token was absent.
    if (!patientRecord) {
      return openErrorScreen(`Token was not found in account: ${recordToken} -- ${Boolean(patientRecords)}`);
    }
    if (!payload) return openErrorScreen(`Missing details: ${recordToken} -- ${fileID}`);
    // The rejection handler is the second argument of `then`, so it handles a failed submission
    // but not an error thrown while opening the order.
    submitDiagnosticsForm(patientRecord, payload).then(
      (placedOrder) =>
        ownScreen.replace(OrderScreenNames.LabOrderDetails, createOrderDetailsParams(placedOrder, recordToken)),
      ({ _isCancel: isCancelled }: OrderRejection) => {
        // A cancelled submission is not reported as an error.
        if (!isCancelled) openErrorScreen('Submission error');
      },
    );
  }

  // Declared before the terms screen opens, because its fields travel there as route params.
  // Refusing consent goes back without sending anything.
  const returnTarget = useReturnTarget<TermsResult>('tnc_hp', (termsResult) => {
    if (hasConsented(termsResult) && token && uploadid) void sendRequest(token, uploadid);
    else navigation.goBack();
  });

  /**
   * Closes this screen and the screens on which the patient has selected the file, and opens the form. This is a single
   * navigation action, because a closed screen can't open the form.
   */
  const openWalkInForm = () =>
    navigation.dispatch((state) => {
      // Fallback for the search below: if no route belongs to the walk-in group, the cut is made
      // at the route with this key.
      const ownRouteKey = returnTarget.prevState.key;
      // The form replaces all routes from this index on.
      const formIndex = state.routes.findIndex((route) => isInWalkInGroup(route.params) || route.key === ownRouteKey);
      const remainingRoutes = state.routes.slice(0, formIndex);
      const formRoute = { name: 'FormScreen', params: { ...params, formType: 'Services__BranchVisit_HP' } };
      // The form becomes the last route, so its position equals `formIndex`. If the match is at 2,
      // routes 0 and 1 stay and the form gets index 2.
      const newState = { ...state, routes: [...remainingRoutes, formRoute], index: formIndex };
      return CommonActions.reset(newState as never);
    });

  // As an effect event, it can read the current params and navigation although the effect has no
  // dependencies and runs on mount only.
  const openNextScreen = useEffectEvent(() => {
    startExitButtonTimer();
    const isDoctorRequest = token && uploadid;
    const isUpload = __selectorSource === SelectorScreenNames.MediaChooser && mediaPayload;
    if (isDoctorRequest) {
      // This screen stays mounted under the terms screen, so it can receive the answer and send
      // the request.
      navigation.navigate(TermsScreenNames.TermsAndConditions, { ...returnTarget, ...dataPolicyWithSubmitParams });
    } else if (isUpload) {
      openWalkInForm();
    } else {
      // Neither a complete doctor's request nor an upload: there is nothing to send.
      navigation.goBack();
    }
  });
  useEffect(() => openNextScreen(), []);

  return { isExitButtonVisible, exit: () => navigation.goBack() };
}

/**
 * A route without params gets an empty object, because `in` throws on undefined.
 */
const isInWalkInGroup = (params: object = {}) =>
  '__internalGroupKey' in params && params.__internalGroupKey === walkInScreenGroupParams.__internalGroupKey;
