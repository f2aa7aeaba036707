import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { getAdvice, TRY_LATER } from '@/core/requests/getAdvice';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type FormState, useFormItems } from '@/modules/forms/useFormItems';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { GoodRegisterResponses, RESULT_ACCOUNT_REGISTER, TAKEN_CONTACT } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { AccountRegister } from '../../service';
import { mobileNumberItem, type RegisterItems, registerForm } from './registerForm';

const { ERROR, PASSWORD_WEAK, TAKEN } = RESULT_ACCOUNT_REGISTER;

const unknownProblem = { message: 'Unable to register', advice: TRY_LATER };
const problemsByResult: Record<number, Problem> = {
  [ERROR]: { message: 'Failed to register', advice: TRY_LATER },
  [PASSWORD_WEAK]: { message: 'Weak password' },
  [TAKEN]: {
    message: TAKEN_CONTACT,
    advice: 'Please use another email, or go back and sign in.',
  },
};

/**
 * The registration form. If the patient has already entered a mobile number to sign in (`signInNumber`), the form
 * doesn't ask for the number again. After the registration, opens "OTPScreen", where the patient enters the code that
 * was sent to this number.
 */
export function useRegistration(signInNumber?: string) {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const route = useRoute();
  const form = useFormItems<RegisterItems>(() => (signInNumber ? registerForm : [mobileNumberItem, ...registerForm]));
  /** The token of a patient record, if the patient has come from a link to this record. Otherwise empty. */
  const patientToken = useAppSelector((state) => state.Account.tokenForRegister);
  const [problem, setProblem] = useState<Problem>();

  const [register, isRegistering] = useAsyncAction(async () => {
    setProblem(undefined);
    const formValues = form.validate();
    if (!formValues) return;
    const captchatoken = await getCaptchaCode({ action: 'register' });
    if (!captchatoken) return;

    const mobilenumber = signInNumber || formValues.mobilenumber || '';
    try {
      const registration = { ...formValues, mobilenumber, captchatoken, agent: 'mobile' } as const;
      const response = await AccountRegister(registration, patientToken);
      // If the back end refuses the registration, the response can contain a `status` instead of a `result`.
      const result = response.status === ERROR ? ERROR : (response.result ?? 0);
      if (!GoodRegisterResponses.includes(result)) {
        setProblem(problemsByResult[result] ?? unknownProblem);
        return;
      }
      const isStillOpen = await waitUntilFocusedOrClosed(route);
      if (isStillOpen) {
        navigation.navigate(ScreenNames.OTPScreen, { type: 'register', token: patientToken, mobilenumber });
      }
    } catch (failure) {
      setProblem({ message: unknownProblem.message, advice: getAdvice(failure) });
    }
  });
  usePreventLeaving(isRegistering);

  return { form, problem: describeInvalidFields(form) ?? problem, register, isRegistering };
}

/** Returns a message with the names of the invalid fields, because these fields may be outside of the viewport. */
function describeInvalidFields({ items }: FormState<RegisterItems>): Problem | undefined {
  const invalidItems = Object.values(items).filter(({ valid }) => valid === false);
  // Only the checkboxes for the policies have no label.
  const fieldNames = new Set(invalidItems.map(({ label }) => label ?? 'the policies'));
  return fieldNames.size ? { message: `Please check: ${[...fieldNames].join(', ')}` } : undefined;
}
