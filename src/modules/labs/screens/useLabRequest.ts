/*
 * Decides on mount where a lab request goes, and carries out the sending. With a token and an
 * `uploadid`, it opens the terms screen, waits for the answer, then submits the request and
 * replaces this screen with the order or an error. With a file from the media chooser, it swaps
 * the selection screens for the walk-in form. Otherwise it goes back. Since the back key is
 * blocked meanwhile, a timer eventually offers an exit.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useTimer } from '@/core/hooks/useTimer';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { store } from '@/core/store/store';
import { ScreenNames as Terms } from '@/modules/modals/terms/constants';
import type { TermsAnswer } from '@/modules/modals/terms/types';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { type OrderRefusal, submitDiagnosticsForm } from '@/modules/orders/service';
import { ensureDoctorAndPatient } from '@/modules/queueTokens/service';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

import { dataPolicyToSubmit, hasConsented } from '../consent';
import { branchFlow } from '../constants';
import type { BlankRequestParams } from '../routeNames';
import { detailsOf, getBlankLabRequestPayload } from '../walkIn/payloads';

const EXIT_PAUSE = 15_000;

/** A doctor's request is sent once the patient consents; an uploaded one goes on to the walk-in form. */
export function useLabRequest(params: BlankRequestParams) {
  const { token, uploadid, __selectorSource, mediaPayload } = params;
  const navigation = useNavigation();
  const ownScreen = useOwnScreen();
  const isMounted = useIsMounted();
  // A ref changes at once, without waiting for a render, so a second answer can't start a second
  // submission. It is never reset, so this screen sends at most once.
  const sending = useRef(false);
  const [showExit, setShowExit] = useState(false);
  const timer = useTimer();
  const createExitTimeout = () => timer.start(EXIT_PAUSE, () => setShowExit(true));
  useBackKey(() => true);

  const error = (message: string) =>
    ownScreen.replace('Modal__TechnicalDifficulties', { issueDescription: `LabRequest | ${message}` });

  async function sendRequest(token: string, uploadid: string) {
    if (sending.current) return;
    sending.current = true;
    createExitTimeout();
    // Must finish before the payload is built from the token. The screen may have closed during
    // the wait, hence the check that follows.
    await ensureDoctorAndPatient(token);
    if (!isMounted()) return;
    const tokens = store.getState().Account.details.validTokenObjectsByToken;
    const payload = getBlankLabRequestPayload(token, uploadid);
    // The boolean at the end tells the two causes apart: false means that the account had no token
    // map, true that the map lacked this token.
    if (!tokens?.[token]) return error(`Token was not found in account: ${token} -- ${Boolean(tokens)}`);
    if (!payload) return error(`Missing details: ${token} -- ${uploadid}`);
    // A cancelled submission opens no error screen and leaves this one in place.
    submitDiagnosticsForm(tokens[token], payload).then(
      (placed) => ownScreen.replace(OrderScreenNames.LabOrderDetails, detailsOf(placed, token)),
      ({ _isCancel }: OrderRefusal) => _isCancel || error('Submission error'),
    );
  }

  // Also handles a refusal: without consent nothing is sent, and the screen goes back.
  const request = useSelectorResult<TermsAnswer>('tnc_hp', (answer) => {
    if (hasConsented(answer) && token && uploadid) void sendRequest(token, uploadid);
    else navigation.goBack();
  });

  // In one move: this screen is among those that close.
  const openWalkInForm = () =>
    navigation.dispatch((state) => {
      // Cuts at the first match. With routes Home, A, B and this screen, where A is the first of
      // the branch flow, `first` is 1 and the result is Home and the form, with index 1.
      const first = state.routes.findIndex(
        (route) => isInBranchFlow(route.params) || route.key === request.prevState.key,
      );
      const form = { name: 'FormScreen', params: { ...params, formType: 'Services__BranchVisit_HP' } };
      return CommonActions.reset({ ...state, routes: [...state.routes.slice(0, first), form], index: first } as never);
    });

  // The token pair is checked first, so a request that has it needs consent even if it also
  // carries media.
  const begin = useEffectEvent(() => {
    createExitTimeout();
    if (token && uploadid) navigation.navigate(Terms.TermsAndConditions, { ...request, ...dataPolicyToSubmit });
    else if (__selectorSource === Selectors.MediaChooser && mediaPayload) openWalkInForm();
    else navigation.goBack();
  });
  useEffect(() => begin(), []);

  return { showExit, exit: () => navigation.goBack() };
}

/**
 * The default covers routes without params, on which `in` would throw.
 */
const isInBranchFlow = (params: object = {}) =>
  '__internalGroupKey' in params && params.__internalGroupKey === branchFlow.__internalGroupKey;
