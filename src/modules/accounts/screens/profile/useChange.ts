/*
 * Holds the state and the save steps behind the two edit forms of the profile. `useSending` tracks
 * a request and its problem; the details hook and the contact hook validate their form, start a
 * request, and pass it in with the step that follows a success. The details hook then updates the
 * store, while the contact hook needs a captcha token first and ends at the code screen. A save
 * begins by clearing the previous problem, so an old message doesn't outlast a new attempt.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isMatch } from '@/core/values';
import { type FormState, useFormItems } from '@/modules/forms/useFormItems';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { RESULT_UPDATE, RESULT_UPDATE_REQUEST, tokenTypes } from '../../constants';
import { FetchAccountDetails, updateStoredAccount } from '../../details';
import type { PersonItems } from '../../personItems';
import { ScreenNames } from '../../routeNames';
import { AccountUpdateRequest, AccountUpdateTypeRequest } from '../../service';
import { AlreadyTakenMessages, EDIT_SINGLE_TARGETS } from './constants';
import { type Contact, type ContactItems, contactItem, detailItems } from './sections';

type Refusals = Readonly<Record<number, Problem>>;

const unsaved = 'Unable to save changes';

/** A new number or address counts only once a code has proved it. */
const contacts = {
  MOBILE_NUMBER: {
    kind: tokenTypes.mobile,
    field: EDIT_SINGLE_TARGETS.mobilenumber,
    unchanged: 'This is the same as your current number',
  },
  EMAIL: {
    kind: tokenTypes.email,
    field: EDIT_SINGLE_TARGETS.email,
    unchanged: 'This is the same as your current email',
  },
} as const;

/**
 * Takes these types from `useSending`, so the two can't drift apart. `form` is narrowed to its
 * props, which keeps `validate` out of the callers' reach.
 */
export type Change = Pick<ReturnType<typeof useSending>, 'problem' | 'isSaving'> & {
  form: Pick<FormState, 'props'>;
  save: () => void;
};

/** Sends what a form holds. What is typed stays, whatever comes in meanwhile or goes wrong. */
function useSending() {
  const [problem, setProblem] = useState<Problem>();
  const [isSaving, setIsSaving] = useState(false);

  // The request is already running when it comes in, so callers finish their checks before they
  // create it. `goOn` is awaited inside the try: `isSaving` stays true while it runs, and an error
  // in it shows as a failed save.
  async function send(request: Promise<{ result: number }>, goOn: () => unknown, refusals: Refusals = {}) {
    setIsSaving(true);
    try {
      const { result } = await request;
      if (result === RESULT_UPDATE.SUCCESS) await goOn();
      else setProblem(refusals[result] ?? { message: unsaved, advice: TRY_LATER });
    } catch (failure) {
      setProblem({ message: unsaved, advice: adviceFor(failure) });
    }
    setIsSaving(false);
  }
  return { problem, setProblem, isSaving, send };
}

export function useDetailsChange(onClose: () => void): Change {
  const known = useAppSelector((state) => state.Account.details);
  const form = useFormItems<PersonItems>(() => detailItems(known));
  const { problem, setProblem, isSaving, send } = useSending();

  const [save] = useAsyncAction(async () => {
    setProblem(undefined);
    const details = form.validate();
    if (!details) return;
    // Compares newly fetched details with the submitted ones. A match counts as a success, even if
    // the reply to the update itself was lost.
    const findSaved = async () =>
      isMatch(await FetchAccountDetails(), details) ? { result: RESULT_UPDATE.SUCCESS } : undefined;
    await send(verifyOnFailure(AccountUpdateRequest(details), findSaved), () => {
      // An empty middle name can be `null` in the form's values and becomes `undefined` for the
      // store. This update comes before the fetch, so the new values don't depend on it, and a
      // failed fetch is ignored.
      updateStoredAccount({ ...details, middlename: details.middlename ?? undefined });
      FetchAccountDetails().catch(() => {});
      onClose();
    });
  });
  return { form, problem, save, isSaving };
}

export function useContactChange(contact: Contact, onClose: () => void): Change {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const known = useAppSelector((state) => state.Account.details);
  const form = useFormItems<ContactItems>(() => [contactItem(contact, known)]);
  const { problem, setProblem, isSaving, send } = useSending();
  const { kind, field, unchanged } = contacts[contact];

  const [save] = useAsyncAction(async () => {
    setProblem(undefined);
    const value = form.validate()?.[field];
    if (!value) return;
    // Compared before the captcha, so an unchanged value costs neither a captcha nor a request.
    if (value === known[field]) return setProblem({ message: unchanged });
    const updatetoken = await getCaptchaCode({ action: 'update', skipValidate: true });
    if (!updatetoken) return;
    const askForCode = () => {
      // A call may be in front by now. The form stays as it is, to be saved again.
      if (!navigation.isFocused()) return;
      const backTo = ScreenNames.AccountProfile;
      navigation.navigate(ScreenNames.OTPScreen, { type: 'updateRequest', updateType: kind, value, backTo });
      onClose();
    };
    // A number or address that is already taken gets its own message, for `EMAIL` "This email
    // address is already taken". Other refusals get the general one.
    await send(AccountUpdateTypeRequest(value, kind, updatetoken), askForCode, {
      [RESULT_UPDATE_REQUEST.ALREADY_EXISTS]: { message: AlreadyTakenMessages[contact] },
    });
  });
  return { form, problem, save, isSaving };
}
