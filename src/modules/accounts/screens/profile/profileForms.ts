/*
 * Provides the two forms with which the patient edits the profile: one for the personal details,
 * one for a single contact field. Both take their initial values from the store, validate on save,
 * and hand the started request to `waitForSave`, which turns the outcome into a success callback
 * or a problem to show. Saved personal details go to the store at once, while a contact change
 * leads through a captcha to the code screen. `onClose` runs only after a success, so a failed
 * save leaves the form open.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { getAdvice, TRY_LATER } from '@/core/requests/getAdvice';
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
import { type ContactField, type ContactItems, createContactItem, createPersonItems } from './sections';

const saveErrorMessage = 'Unable to save changes';

/**
 * `fieldName` is the key for both the validated form values and the stored details, so the two
 * must use the same name for a contact field.
 */
const contactSettings = {
  MOBILE_NUMBER: {
    contactType: tokenTypes.mobile,
    fieldName: EDIT_SINGLE_TARGETS.mobilenumber,
    unchangedMessage: 'This is the same as your current number',
  },
  EMAIL: {
    contactType: tokenTypes.email,
    fieldName: EDIT_SINGLE_TARGETS.email,
    unchangedMessage: 'This is the same as your current email',
  },
} as const;

export type ProfileForm = {
  /**
   * Only the props for rendering are exposed. Validation stays inside the hooks.
   */
  form: Pick<FormState, 'props'>;
  save: () => void;
  isSaving: boolean;
  problem?: Problem;
};

type SaveOptions = {
  request: Promise<{ result: number }>;
  onSuccess: () => void;
  /**
   * Problems for specific result codes. A result without an entry gets the general save error.
   */
  problemsByResult?: Readonly<Record<number, Problem>>;
};

function useSaveRequest() {
  const [problem, setProblem] = useState<Problem>();
  const [isSaving, setIsSaving] = useState(false);

  async function waitForSave({ request, onSuccess, problemsByResult = {} }: SaveOptions) {
    setIsSaving(true);
    try {
      const { result } = await request;
      if (result === RESULT_UPDATE.SUCCESS) onSuccess();
      else setProblem(problemsByResult[result] ?? { message: saveErrorMessage, advice: TRY_LATER });
    } catch (failure) {
      setProblem({ message: saveErrorMessage, advice: getAdvice(failure) });
    }
    // Runs after success, refusal and failure alike, because the catch above doesn't rethrow.
    // Otherwise the form would stay in its saving state.
    setIsSaving(false);
  }
  return { problem, setProblem, isSaving, waitForSave };
}

/** The form for the name and birth date of the account's owner. */
export function usePersonForm(onClose: () => void): ProfileForm {
  const currentDetails = useAppSelector((state) => state.Account.details);
  const form = useFormItems<PersonItems>(() => createPersonItems(currentDetails));
  const { problem, setProblem, isSaving, waitForSave } = useSaveRequest();

  const [save] = useAsyncAction(async () => {
    setProblem(undefined);
    const validDetails = form.validate();
    if (!validDetails) return;
    // A request can fail although the back end has saved the change. If the fetched details match,
    // this returns the same result as a normal success, and `waitForSave` treats it as one.
    const checkAfterLostResponse = async () => {
      const savedDetails = await FetchAccountDetails();
      return isMatch(savedDetails, validDetails) ? { result: RESULT_UPDATE.SUCCESS } : undefined;
    };
    await waitForSave({
      request: checkOutcomeOnFailure(AccountUpdateRequest(validDetails), checkAfterLostResponse),
      onSuccess: () => {
        // The form returns `null` for an empty middle name, but the store expects `undefined`.
        const middlename = validDetails.middlename ?? undefined;
        // Show the changes even if the fetch below fails.
        updateStoredAccount({ ...validDetails, middlename });
        // Not awaited, so the form closes without waiting for the fetch. The empty catch prevents
        // an unhandled rejection.
        FetchAccountDetails().catch(() => {});
        onClose();
      },
    });
  });
  return { form, problem, save, isSaving };
}

/** Saving only requests a code. The account changes after the patient has entered this code. */
export function useContactForm(contactField: ContactField, onClose: () => void): ProfileForm {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const currentDetails = useAppSelector((state) => state.Account.details);
  const form = useFormItems<ContactItems>(() => [createContactItem(contactField, currentDetails)]);
  const { problem, setProblem, isSaving, waitForSave } = useSaveRequest();
  const { contactType, fieldName, unchangedMessage } = contactSettings[contactField];

  const [save] = useAsyncAction(async () => {
    setProblem(undefined);
    const newContact = form.validate()?.[fieldName];
    if (!newContact) return;
    // Stops before the captcha, so the patient doesn't solve one for a value that changes nothing.
    if (newContact === currentDetails[fieldName]) return setProblem({ message: unchangedMessage });
    // The request below validates the captcha itself, so skip the validation here.
    const captchaToken = await getCaptchaCode({ action: 'update', skipValidate: true });
    // Without a token, the save ends quietly: no problem is shown, and the form stays open.
    if (!captchaToken) return;
    const openCodeScreen = () => {
      // Don't open the code screen in front of an incoming call.
      if (!navigation.isFocused()) return;
      navigation.navigate(ScreenNames.OTPScreen, {
        type: 'updateRequest',
        updateType: contactType,
        value: newContact,
        backTo: ScreenNames.AccountProfile,
      });
      onClose();
    };
    await waitForSave({
      request: AccountUpdateTypeRequest(newContact, contactType, captchaToken),
      onSuccess: openCodeScreen,
      problemsByResult: { [RESULT_UPDATE_REQUEST.ALREADY_EXISTS]: { message: AlreadyTakenMessages[contactField] } },
    });
  });
  return { form, problem, save, isSaving };
}
