/*
 * Keeps the patient's details and exchanges a completed form for a chatbot session. The fields are
 * filled by typing or from the account, depending on the answer to whether the patient is the
 * user. `startSession` then goes through a fixed order: check the form, get a captcha code,
 * request the session with it, and replace the screen. Stopping at any of these steps leaves the
 * form as it was.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { settings } from '@/core/config';
import { calculateAge } from '@/core/dates/age';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import type { OpenRoute } from '@/core/navigation/returnTo';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { hideMessage } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { SearchBotDetails } from '@/modules/accounts/types';
import type { DateItem } from '@/modules/forms/items/date';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { NoFields } from '@/modules/forms/types';
import { useFormItems } from '@/modules/forms/useFormItems';
import type { CaptchaResult } from '@/modules/modals/captcha/types';

import { ScreenNames } from '../../routeNames';
import { SearchBotService } from '../../service';
import { showErrorSnackbar } from '../../showErrorSnackbar';

export type NextScreen = typeof ScreenNames.Chat | typeof ScreenNames.HealthConcern;

/**
 * The items are optional, which is why they are read with `?.` throughout. The value of `sex` is a
 * number, and 0 is a real choice.
 */
type Items = Partial<{ firstname: TextItem; lastname: TextItem; bday: DateItem; sex: SelectionsItem<number> }>;

/**
 * The captcha returns this same text as its `action` on success, so the request and the check
 * after it have to use one constant.
 */
const captchaAction = 'tokenFetch';

/** Manages the form for the patient's details, and starts a session with the chatbot. */
export function useIntake(nextScreen: NextScreen) {
  const ownScreen = useScreenActions();
  const getPreviousRoute = useGetPreviousRoute();
  const isMounted = useIsMounted();
  const openForResult = useNavigateForResult<CaptchaResult>('action', 'code');
  // `options` and `values` belong together by position: "Male" gives 0 and "Female" gives 1.
  const form = useFormItems<Items>(
    () => [
      { id: 'firstname', type: 'text', label: 'First Name', placeholder: 'Juan', allowImmediateSync: true },
      { id: 'lastname', type: 'text', label: 'Last Name', placeholder: 'Dela Cruz' },
      { id: 'bday', type: 'date', label: 'Birthday', placeholder: 'YYYY-MM-DD' },
      { id: 'sex', type: 'selections', label: 'Sex', options: ['Male', 'Female'], values: [0, 1] },
    ],
    'Specialization Bot Profile',
  );
  const { firstname, lastname, bday, sex, ...unlistedItems } = form.items;
  // Causes a type error if a new item of the form isn't listed above.
  unlistedItems satisfies NoFields;

  const [isForSelf, setIsForSelf] = useState<boolean>();
  const accountDetails = useAppSelector((state) => state.Account.searchBotDetails);

  function fillForm(details: SearchBotDetails, typedItems: Items = {}) {
    // `valid: undefined` discards an earlier validation result, as it belonged to the previous
    // value.
    const createFields = (value: unknown) => ({ value, valid: undefined });
    // Typed values win over the account's. For the texts, `||` treats an empty field as not typed.
    // `sex` needs `??`: a typed 0 with an account value of 1 stays 0, whereas `||` would turn it
    // into 1.
    form.change({
      firstname: createFields(typedItems.firstname?.value || details.firstname || ''),
      lastname: createFields(typedItems.lastname?.value || details.lastname || ''),
      bday: createFields(typedItems.bday?.value || details.birthdate || ''),
      sex: createFields(typedItems.sex?.value ?? details.gender),
    });
  }

  function selectPatient({ isSelf }: { isSelf: boolean }) {
    // Pressing the selected option again must not overwrite what has been typed since.
    if (isSelf === isForSelf) return;
    setIsForSelf(isSelf);
    // For another person, the empty object clears all four fields, so no account details remain in
    // the form.
    fillForm(isSelf ? accountDetails : {});
  }

  // On a slow connection, the account's details can arrive after the patient has started to type.
  const fillEmptyFields = useEffectEvent(() => {
    // The check keeps the account's details out of a form for somebody else. As an effect event,
    // this function sees the current answer and fields without being a dependency of the effect.
    if (isForSelf) fillForm(accountDetails, form.items);
  });
  // A first name is taken as the sign that the details have arrived. The effect depends on this
  // boolean, so later changes to the account don't fill the form again.
  const hasAccountDetails = Boolean(accountDetails.firstname);
  useEffect(() => {
    if (hasAccountDetails) fillEmptyFields();
  }, [hasAccountDetails]);

  const hasTexts = Boolean(firstname?.value && lastname?.value && bday?.value);
  // `!= null` accepts 0 and rejects both `null` and `undefined`.
  const isComplete = hasTexts && sex?.value != null;
  const [startSession, isStarting] = useAsyncAction(async () => {
    if (!isComplete) {
      form.validate();
      return;
    }
    hideMessage();
    const params = { action: captchaAction, siteKey: settings.assistantCaptchaKey, skipValidate: true };
    // Waits until the captcha modal has delivered its result. Any other action, or a missing code,
    // ends the attempt without a message.
    const { action, code } = await openForResult('Modal__Captcha', (prevRoute) => ({ params, prevRoute }));
    const isCancelled = action !== captchaAction;
    if (isCancelled || !code) return;
    const response = await SearchBotService.startSession(code).catch(() => undefined);
    // The patient may have left during the request. In that case neither the error nor the next
    // screen may appear.
    if (!isMounted()) return;
    if (!response) return showErrorSnackbar();

    const firstName = nextScreen === ScreenNames.Chat ? firstname?.value?.trimEnd() : firstname?.value;
    ownScreen.replace(nextScreen, {
      sessionID: response.sessionid,
      age: calculateAge(bday?.value),
      gender: sex?.value ?? undefined,
      firstName: firstName ?? undefined,
      entryRoute: getPreviousRoute(),
    });
  });

  return { form, isForSelf, selectPatient, isComplete, startSession, isStarting };
}

function useGetPreviousRoute() {
  const navigation = useNavigation();
  // The route is found by its key and not taken from the top of the stack, so a modal above this
  // screen doesn't change the result.
  const { key: currentRouteKey } = useRoute();
  return (): OpenRoute | undefined => {
    const routes = navigation.getState()?.routes ?? [];
    const currentRouteIndex = routes.findIndex((route) => route.key === currentRouteKey);
    // For the routes Home and Intake, the index of Intake is 1 and Home is returned. If this is
    // the first route, the index is -1 and the result is undefined. If the key isn't found, the
    // index is -2, with the same result.
    const previousRoute = routes[currentRouteIndex - 1];
    return previousRoute && { key: previousRoute.key, name: previousRoute.name };
  };
}
