import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type FormState, useFormItems } from '@/modules/forms/useFormItems';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { GoodRegisterResponses, RESULT_ACCOUNT_REGISTER, TAKEN_CONTACT } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { AccountRegister } from '../../service';
import { numberItem, type RegisterItems, registerForm } from './registerForm';

const { ERROR, PASSWORD_WEAK, TAKEN } = RESULT_ACCOUNT_REGISTER;

const unknown = { message: 'Unable to register', advice: TRY_LATER };
const refusals: Record<number, Problem> = {
  [ERROR]: { message: 'Failed to register', advice: TRY_LATER },
  [PASSWORD_WEAK]: { message: 'Weak password' },
  [TAKEN]: {
    message: TAKEN_CONTACT,
    advice: 'Please use another email, or go back and sign in.',
  },
};

/** The form of a new account, and its way to the code that proves the number. */
export function useRegistration(knownNumber?: string) {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const route = useRoute();
  const form = useFormItems<RegisterItems>(() => (knownNumber ? registerForm : [numberItem, ...registerForm]));
  /** The patient record whose link led here, if one did. */
  const token = useAppSelector((state) => state.Account.tokenForRegister);
  const [problem, setProblem] = useState<Problem>();

  const [register, isBusy] = useAsyncAction(async () => {
    setProblem(undefined);
    const details = form.validate();
    const captchatoken = details && (await getCaptchaCode({ action: 'register' }));
    if (!captchatoken) return;

    const mobilenumber = knownNumber || details.mobilenumber || '';
    try {
      const registration = { ...details, mobilenumber, captchatoken, agent: 'mobile' } as const;
      const { result = 0, status } = await AccountRegister(registration, token);
      const outcome = status === ERROR ? ERROR : result;
      if (!GoodRegisterResponses.includes(outcome)) {
        setProblem(refusals[outcome] ?? unknown);
      } else if (await waitForFocus(route)) {
        navigation.navigate(ScreenNames.OTPScreen, { type: 'register', token, mobilenumber });
      }
    } catch (failure) {
      setProblem({ message: unknown.message, advice: adviceFor(failure) });
    }
  });
  usePreventLeaving(isBusy);

  return { form, problem: whatIsWrong(form) ?? problem, register, isBusy };
}

/** Names the fields, since they may be out of sight. */
function whatIsWrong({ items }: FormState<RegisterItems>): Problem | undefined {
  const wrong = Object.values(items).filter(({ valid }) => valid === false);
  const names = new Set(wrong.map(({ label }) => label ?? 'the policies'));
  return names.size ? { message: `Please check: ${[...names].join(', ')}` } : undefined;
}
