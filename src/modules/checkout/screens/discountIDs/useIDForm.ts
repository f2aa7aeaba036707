import { useNavigation, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { retryWithTimeout } from '@/core/reading/retry';
import { useRead } from '@/core/reading/useRead';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { createPageScroll } from '@/modules/forms/host/createPageScroll';
import type { RadioListItem } from '@/modules/forms/items/radio';
import type { TextItem } from '@/modules/forms/items/text';
import type { NoFields } from '@/modules/forms/types';
import { type ItemDefinition, useFormItems } from '@/modules/forms/useFormItems';
import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { type DiscountType, hasAllPictures } from '@/modules/pharmacy/discountIDs/idSets';
import { type DiscountItem, RenderItem__DiscountPWD } from '@/modules/pharmacy/discountIDs/RenderItem__DiscountPWD';
import { ScreenNames } from '@/modules/pharmacy/routeNames';
import { addIDSet, createProfile, deleteIDSet, getAllIDSets, getProfiles } from '@/modules/profiles/service';
import type { IdSet } from '@/modules/profiles/slice';

import type { IDFormParams } from '../../routeNames';
import { hasChanges, type IDSetInput, idTypeNames, saveIDSet } from './saveIDSet';

type Items = Partial<{
  name: TextItem;
  scOrPwd: RadioListItem<DiscountType>;
  pwdDiscount: DiscountItem;
  scDiscount: DiscountItem;
}>;

const options = (['pwd', 'sc'] as const).map((id) => ({ id, label: idTypeNames[id] }));
const typeIn = (items: Items) => items.scOrPwd?.value;

function itemsOf(idSet?: IdSet): ItemDefinition<Items>[] {
  const stored = Object.values(idSet?.ids ?? {}).map((one) => [one.itemtype, [{ ...one, idtype: one.itemtype }]]);
  const pictures = <Type extends DiscountType>(discountType: Type): DiscountItem & { id: `${Type}Discount` } => ({
    id: `${discountType}Discount`,
    type: 'custom',
    component: RenderItem__DiscountPWD,
    discountType,
    multiple: false,
    showLabelArea: false,
    visible: (_, items) => typeIn(items) === discountType,
    optional: (_, items) => typeIn(items) !== discountType,
    value: idSet?.idtype === discountType && stored.length ? [Object.fromEntries(stored)] : [],
  });
  const label = 'Name on ID';
  const value = options.find(({ id }) => id === idSet?.idtype)?.id;
  return [
    { id: 'name', type: 'text', label, placeholder: label, allowImmediateSync: true, value: idSet?.name ?? '' },
    { id: 'scOrPwd', type: 'radio', label: 'Type of ID', direction: 'row', options, value },
    pictures('pwd'),
    pictures('sc'),
  ];
}

/** Nothing while something is missing. */
function wantedIn(items: Items): IDSetInput | undefined {
  const { name: typed, scOrPwd, pwdDiscount, scDiscount, ...unsent } = items;
  unsent satisfies NoFields;
  const name = typed?.value?.trim();
  const idtype = scOrPwd?.value;
  const sets = (idtype && { pwd: pwdDiscount, sc: scDiscount }[idtype]?.value) || [];
  return name && idtype && sets[0] && hasAllPictures(sets, idtype)
    ? { details: { name, idtype }, pictures: sets[0] }
    : undefined;
}

/** Nothing after a refusal. */
async function createOwnProfile(): Promise<string | undefined> {
  const { firstname, middlename, lastname, birthdate, gender, mobilenumber, email } = store.getState().Account.details;
  const own = { firstname, middlename, lastname, birthdate: birthdate?.split('T')[0], mobilenumber, email };
  try {
    return (await createProfile({ ...own, gender: gender ?? 0, tokens: [] })).profileid;
  } catch (failure) {
    // The next try begins with a look, which finds what an unheard one has made.
    if (isOutage(failure)) throw failure;
    return undefined;
  }
}

/** The profile that keeps the set. An account without any gets one from its own details. */
function useProfile(given?: string) {
  const ownScreen = useOwnScreen();
  const isMounted = useIsMounted();
  const { value, isLoaded, hasFailed, refresh } = useRead(
    async () => {
      const [first] = await getProfiles();
      return first || !isMounted() ? first?.profileid : createOwnProfile();
    },
    [isMounted],
    { enabled: !given },
  );
  useOnBecomingTrue(isLoaded && !value, () => {
    ownScreen.close();
    setTimeout(() => showError('Sorry, please try again.'));
  });
  return { profileid: given || value, hasFailed, refresh };
}

export function useIDForm({ idSet, idSetId, profileId, forEditing, fromAddMore }: IDFormParams = {}) {
  const navigation = useNavigation();
  const route = useRoute();
  const ownScreen = useOwnScreen();
  const profile = useProfile(profileId);
  const { profileid = '' } = profile;
  const form = useFormItems<Items>(() => itemsOf(idSet), 'Test');
  const [{ toFirstInvalid, scrollRef, positionRefCreator, invalidItemsReporting }] = useState(createPageScroll);
  const wanted = wantedIn(form.items);

  // A try that fails halfway leaves a set behind, with which the next one goes on.
  const created = useRef<string>(undefined);
  const [wasTried, setTried] = useState(false);

  async function complete(set: DiscountIDReference, isAgain: boolean, next: IDSetInput) {
    let isDoubtful = isAgain;
    const attempt = async () => {
      if (isDoubtful) await getAllIDSets();
      const stored = isDoubtful
        ? store.getState().Profile.idSets[set.profileid]?.[set.idsetid]
        : (idSet ?? next.details);
      isDoubtful = true;
      return stored ? saveIDSet(set, stored, next) : Promise.reject();
    };
    return retryWithTimeout(attempt, 30_000).then(
      () => true,
      () => false,
    );
  }

  const [save, isSaving] = useAsyncAction(async () => {
    if (!wanted) {
      form.validate();
      return toFirstInvalid();
    }
    const known = idSetId ?? created.current;
    const idsetid = known ?? (await addIDSet(profileid, wanted.details).catch(() => undefined))?._id;
    if (!idsetid) return showError('An error occurred when adding an ID set');
    created.current = idsetid;
    setTried(true);
    const set = { profileid, idsetid };
    const isSaved = await complete(set, wasTried, wanted);
    // Also a set that lacks its pictures is listed, to be completed there.
    const listing = getAllIDSets().catch(() => {});
    if (!isSaved)
      return showError(
        idSetId ? 'An error occurred when saving your ID.' : 'An error occurred when adding a new ID set.',
      );
    await listing;
    if (!(await waitForFocus(route))) return;
    const back = { pop: true, merge: true };
    if (forEditing || fromAddMore) navigation.navigate(ScreenNames.PWDSelector, { newDiscountID: set }, back);
    else navigation.navigate(ScreenNames.CheckoutInfo, { discountIDs: [set] }, back);
  });

  const [remove, isRemoving] = useAsyncAction(async () => {
    if (!idSetId) return;
    if (!(await deleteIDSet(profileid, idSetId).catch(() => false)))
      return showError('An error occurred when removing your ID.');
    await getAllIDSets().catch(() => {});
    ownScreen.close();
  });

  usePreventLeaving(isSaving || isRemoving);
  const canSave = !!wanted && !isSaving && !isRemoving && (!idSet || wasTried || hasChanges(idSet, wanted));
  const formProps = { ...form.props, positionRefCreator, invalidItemsReporting };
  return { profile, formProps, scrollRef, isIncomplete: !wanted, canSave, save, isSaving, remove, isRemoving };
}
