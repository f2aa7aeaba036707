import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { settings } from '@/core/config';
import { calculateAge } from '@/core/dates/age';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { hideMessage } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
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

type Items = Partial<{ firstname: TextItem; lastname: TextItem; bday: DateItem; sex: SelectionsItem<number> }>;

/** Finds out whom the chat is about, and opens its session. */
export function useIntake(next: NextScreen) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const ownScreen = useOwnScreen();
  const isMounted = useIsMounted();
  const ask = useNavigateForResult<CaptchaResult>('action', 'code');
  const form = useFormItems<Items>(
    () => [
      { id: 'firstname', type: 'text', label: 'First Name', placeholder: 'Juan', allowImmediateSync: true },
      { id: 'lastname', type: 'text', label: 'Last Name', placeholder: 'Dela Cruz' },
      { id: 'bday', type: 'date', label: 'Birthday', placeholder: 'YYYY-MM-DD' },
      { id: 'sex', type: 'selections', label: 'Sex', options: ['Male', 'Female'], values: [0, 1] },
    ],
    'Specialization Bot Profile',
  );
  const [isSelf, setIsSelf] = useState<boolean>();
  const own = useAppSelector((state) => state.Account.searchBotDetails);
  const { firstname, lastname, bday, sex, ...unsent } = form.items;
  unsent satisfies NoFields;

  function choose(self: boolean) {
    if (self === isSelf) return;
    setIsSelf(self);
    fill(self ? own : {});
  }

  function fill(known: typeof own, given: Items = {}) {
    const holding = (value: unknown) => ({ value, valid: undefined });
    form.change({
      firstname: holding(given.firstname?.value || known.firstname || ''),
      lastname: holding(given.lastname?.value || known.lastname || ''),
      bday: holding(given.bday?.value || known.birthdate || ''),
      sex: holding(given.sex?.value ?? known.gender),
    });
  }

  // On a slow line the account's details may come after the choice. What was typed by then stays.
  const fillRest = useEffectEvent(() => isSelf && fill(own, form.items));
  const isKnown = Boolean(own.firstname);
  useEffect(() => void (isKnown && fillRest()), [isKnown]);

  const isAllGiven = !!(firstname?.value && lastname?.value && bday?.value) && sex?.value != null;
  const [start, loading] = useAsyncAction(async () => {
    if (!isAllGiven) return void form.validate();
    hideMessage();
    const params = { action: 'tokenFetch', siteKey: settings.assistantCaptchaKey, skipValidate: true };
    const { action, code } = await ask('Modal__Captcha', (prevRoute) => ({ params, prevRoute }));
    if (action !== params.action || !code) return;
    const reply = await SearchBotService.startSession(code).catch(() => undefined);
    if (!isMounted()) return;
    if (!reply) return showErrorSnackbar();

    const routes = navigation.getState()?.routes ?? [];
    const below = routes[routes.findIndex((route) => route.key === key) - 1];
    const details = {
      sessionID: reply.sessionid,
      age: calculateAge(bday?.value),
      gender: sex?.value ?? undefined,
      firstName: (next === ScreenNames.Chat ? firstname?.value?.trimEnd() : firstname?.value) ?? undefined,
      entryRoute: below && { key: below.key, name: below.name },
    };
    ownScreen.replace(next, details);
  });

  return { form, isSelf, choose, isAllGiven, start, loading };
}
