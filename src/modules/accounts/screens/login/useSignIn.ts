import { useNavigation, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logCrash } from '@/core/logging/logging';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { getAdvice, TRY_LATER } from '@/core/requests/getAdvice';
import { getNetworkErrorMessage } from '@/core/requests/getNetworkErrorMessage';
import { isTestAccount } from '@/core/requests/testAccount';
import type { SetValue } from '@/modules/forms/types';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { GoodLoginResponses, RESULT_ACCOUNT_LOGIN } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { AccountLogin } from '../../service';

type LoginResponse = Awaited<ReturnType<typeof AccountLogin>>;

const unknownErrorMessage = 'Unknown error occurred.';
const reportError = logCrash('SCREEN', 'LoginScreen');

/**
 * Requests a sign-in code for the mobile number that the patient enters, and opens the screen for this code. If the
 * number has no account, opens the registration instead.
 */
export function useSignIn() {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const route = useRoute();
  const [hasNumber, setHasNumber] = useState(false);
  // When the patient presses Enter, the field calls `setMobileNumber` and then immediately `signIn`. A state would
  // still have the old number then, so keep the number in a ref.
  const mobileNumberRef = useRef('');
  const [problem, setProblem] = useState<Problem>();

  // The number field calls the returned function after each change.
  const setMobileNumber: SetValue = () => (_, fields) => {
    const errorMessage = fields?.validatorErrorMessage;
    mobileNumberRef.current = fields?.formattedNumber ?? '';
    setHasNumber(Boolean(mobileNumberRef.current));
    setProblem(errorMessage ? { message: errorMessage } : undefined);
  };

  const [signIn, isSigningIn] = useAsyncAction(async () => {
    const mobilenumber = mobileNumberRef.current;
    if (!mobilenumber) return;
    setProblem(undefined);
    const captchatoken = await getCaptchaCode({ action: 'login' });
    if (!captchatoken) return;
    try {
      const response = await AccountLogin(mobilenumber, captchatoken);
      const isStillOpen = await waitUntilFocusedOrClosed(route);
      if (isStillOpen) handleResponse(response, mobilenumber);
    } catch (failure) {
      reportError(failure);
      const message = getNetworkErrorMessage(failure) || unknownErrorMessage;
      setProblem({ message, advice: getAdvice(failure) });
    }
  });

  function handleResponse(response: LoginResponse, mobilenumber: string) {
    const { result, verifytoken, accesstoken } = response;
    if (GoodLoginResponses.includes(result)) {
      return navigation.navigate(ScreenNames.OTPScreen, { type: 'login', verifytoken, mobilenumber });
    }
    const isTestSignIn = result === RESULT_ACCOUNT_LOGIN.TEST_ACCOUNT && isTestAccount(mobilenumber);
    // `AccountLogin` has already signed in the test account, so no code is needed.
    if (isTestSignIn && accesstoken) return;
    reportError(result, [{ path: 'then', response }]);
    if (result === RESULT_ACCOUNT_LOGIN.FAILED) navigation.navigate(ScreenNames.Register, { mobilenumber });
    else setProblem({ message: unknownErrorMessage, advice: TRY_LATER });
  }

  return { hasNumber, setMobileNumber, problem, signIn, isSigningIn };
}
