import { useNavigation, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logCrash } from '@/core/logging/logging';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { getNetworkErrorMessage } from '@/core/requests/getNetworkErrorMessage';
import { isTestAccount } from '@/core/requests/testAccount';
import type { SetValue } from '@/modules/forms/types';
import { useCaptchaCode } from '@/modules/modals/captcha/useCaptchaCode';

import { GoodLoginResponses, RESULT_ACCOUNT_LOGIN } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { AccountLogin } from '../../service';

type Reply = Awaited<ReturnType<typeof AccountLogin>>;

const unknownError = 'Unknown error occurred.';
const report = logCrash('SCREEN', 'LoginScreen');

/** The way from a typed number to the screen that comes next. */
export function useSignIn() {
  const navigation = useNavigation();
  const getCaptchaCode = useCaptchaCode();
  const route = useRoute();
  const [hasNumber, setHasNumber] = useState(false);
  // Enter gives the number and sends it in one go.
  const typed = useRef('');
  const [problem, setProblem] = useState<Problem>();

  const takeNumber: SetValue = () => (_, checked) => {
    const message = checked?.validatorErrorMessage;
    typed.current = checked?.formattedNumber ?? '';
    setHasNumber(Boolean(typed.current));
    setProblem(message ? { message } : undefined);
  };

  const [signIn, isBusy] = useAsyncAction(async () => {
    const mobilenumber = typed.current;
    if (!mobilenumber) return;
    setProblem(undefined);
    const captchatoken = await getCaptchaCode({ action: 'login' });
    if (!captchatoken) return;
    try {
      const reply = await AccountLogin(mobilenumber, captchatoken);
      if (await waitForFocus(route)) goOn(reply, mobilenumber);
    } catch (failure) {
      report(failure);
      const message = getNetworkErrorMessage(failure) || unknownError;
      setProblem({ message, advice: adviceFor(failure) });
    }
  });

  function goOn(reply: Reply, mobilenumber: string) {
    const { result, verifytoken, accesstoken } = reply;
    if (GoodLoginResponses.includes(result)) {
      return navigation.navigate(ScreenNames.OTPScreen, { type: 'login', verifytoken, mobilenumber });
    }
    // The test account is signed in by now.
    if (result === RESULT_ACCOUNT_LOGIN.TEST_ACCOUNT && isTestAccount(mobilenumber) && accesstoken) return;
    report(result, [{ path: 'then', response: reply }]);
    if (result === RESULT_ACCOUNT_LOGIN.FAILED) navigation.navigate(ScreenNames.Register, { mobilenumber });
    else setProblem({ message: unknownError, advice: TRY_LATER });
  }

  return { hasNumber, takeNumber, problem, signIn, isBusy };
}
