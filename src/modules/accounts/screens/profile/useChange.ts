import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useOnePress } from '@/core/hooks/useOnePress';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useFormItems } from '@/modules/forms/useFormItems';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { RESULT_UPDATE, RESULT_UPDATE_REQUEST, tokenTypes } from '../../constants';
import { FetchAccountDetails, noteAccountChange } from '../../details';
import { ScreenNames } from '../../routeNames';
import { AccountUpdateRequest, AccountUpdateTypeRequest } from '../../service';
import { AlreadyTakenMessages, EDIT_SINGLE_TARGETS, FORM_TARGETS, type Section } from './constants';
import { fillIn } from './sections';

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

/** The form of one section, filled in once: what is typed stays, whatever comes in meanwhile or goes wrong. */
export function useChange(section: Section, onClose: () => void) {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const details = useAppSelector((state) => state.Account.details);
  const form = useFormItems(() => fillIn(section, details));
  const [problem, setProblem] = useState<Problem>();
  const [isSaving, setIsSaving] = useState(false);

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

  const saveDetails = (values: object) =>
    send(AccountUpdateRequest(values), () => {
      noteAccountChange(values);
      FetchAccountDetails().catch(() => {});
      onClose();
    });

  async function changeContact(contact: keyof typeof contacts, values: Record<string, unknown>) {
    const { kind, field, unchanged } = contacts[contact];
    const value = String(values[field]);
    if (value === details[field]) return setProblem({ message: unchanged });
    const updatetoken = await getCaptchaCode({ action: 'update', skipValidate: true });
    if (!updatetoken) return;
    const askForCode = () => {
      // A call may be in front by now. The form stays as it is, to be saved again.
      if (!navigation.isFocused()) return;
      const backTo = ScreenNames.AccountProfile;
      navigation.navigate(ScreenNames.OTPScreen, { type: 'updateRequest', updateType: kind, value, backTo });
      onClose();
    };
    await send(AccountUpdateTypeRequest(value, kind, updatetoken), askForCode, {
      [RESULT_UPDATE_REQUEST.ALREADY_EXISTS]: { message: AlreadyTakenMessages[contact] },
    });
  }

  const [save] = useOnePress(async () => {
    setProblem(undefined);
    const values = form.validate();
    if (!values) return;
    if (section === FORM_TARGETS.DETAILS) await saveDetails(values);
    else await changeContact(section, values);
  });
  return { form, problem, save, isSaving };
}
