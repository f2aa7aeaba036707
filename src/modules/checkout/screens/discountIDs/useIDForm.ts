import { useNavigation, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryWithTimeout } from '@/core/reading/retry';
import { useQuery } from '@/core/reading/useQuery';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { createPageScroll } from '@/modules/forms/controller/createPageScroll';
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

const typeOptions = (['pwd', 'sc'] as const).map((id) => ({ id, label: idTypeNames[id] }));

function createFormItems(idSet?: IdSet): ItemDefinition<Items>[] {
  const savedPictureEntries = Object.values(idSet?.ids ?? {}).map((picture) => {
    const { itemtype } = picture;
    return [itemtype, [{ ...picture, idtype: itemtype }]];
  });

  type PicturesItem<Type extends DiscountType> = DiscountItem & { id: `${Type}Discount` };
  const createPicturesItem = <Type extends DiscountType>(discountType: Type): PicturesItem<Type> => {
    const isSelected = (items: Items) => items.scOrPwd?.value === discountType;
    const hasSavedPictures = idSet?.idtype === discountType && savedPictureEntries.length > 0;
    return {
      id: `${discountType}Discount`,
      type: 'custom',
      component: RenderItem__DiscountPWD,
      discountType,
      multiple: false,
      showLabelArea: false,
      visible: (_item, items) => isSelected(items),
      optional: (_item, items) => !isSelected(items),
      value: hasSavedPictures ? [Object.fromEntries(savedPictureEntries)] : [],
    };
  };

  const nameLabel = 'Name on ID';
  return [
    {
      id: 'name',
      type: 'text',
      label: nameLabel,
      placeholder: nameLabel,
      allowImmediateSync: true,
      value: idSet?.name ?? '',
    },
    {
      id: 'scOrPwd',
      type: 'radio',
      label: 'Type of ID',
      direction: 'row',
      options: typeOptions,
      value: typeOptions.find(({ id }) => id === idSet?.idtype)?.id,
    },
    createPicturesItem('pwd'),
    createPicturesItem('sc'),
  ];
}

/** Returns the name, type and pictures of the discount ID in the form, or undefined if one of them is missing. */
function getInput(items: Items): IDSetInput | undefined {
  const { name: nameItem, scOrPwd, pwdDiscount, scDiscount, ...unsentItems } = items;
  // Compile-time check that the destructuring lists every form field.
  unsentItems satisfies NoFields;
  const name = nameItem?.value?.trim();
  const idtype = scOrPwd?.value;
  if (!name || !idtype) return undefined;

  const picturesItem = idtype === 'pwd' ? pwdDiscount : scDiscount;
  // This form is for one discount ID, so there is only one set of pictures.
  const pictureSets = picturesItem?.value ?? [];
  const [pictures] = pictureSets;
  if (!pictures || !hasAllPictures(pictureSets, idtype)) return undefined;
  return { details: { name, idtype }, pictures };
}

/** Creates a profile from the account details. Returns undefined if the back end rejects the profile. */
async function createOwnProfile(): Promise<string | undefined> {
  const { firstname, middlename, lastname, birthdate, gender, mobilenumber, email } = store.getState().Account.details;
  const [birthday] = birthdate?.split('T') ?? [];
  try {
    const { profileid } = await createProfile({
      firstname,
      middlename,
      lastname,
      birthdate: birthday,
      mobilenumber,
      email,
      gender: gender ?? 0,
      tokens: [],
    });
    return profileid;
  } catch (error) {
    // After an outage, `useProfileID` retries. The retry first fetches the profiles again, because the back end may
    // have created the profile although the response was lost.
    if (isOutage(error)) throw error;
    return undefined;
  }
}

/** Returns the id of the account's first profile. If there is none, creates a profile, unless the screen has closed. */
async function fetchOrCreateProfileID(isScreenMounted: () => boolean): Promise<string | undefined> {
  const [firstProfile] = await getProfiles();
  if (firstProfile) return firstProfile.profileid;
  return isScreenMounted() ? createOwnProfile() : undefined;
}

/** Returns the id of the profile in which the discount ID is saved. If the account has no profile, creates one. */
function useProfileID(initialProfileID?: string) {
  const ownScreen = useScreenActions();
  const isMounted = useIsMounted();
  const profileIdQuery = useQuery(() => fetchOrCreateProfileID(isMounted), [isMounted], { enabled: !initialProfileID });
  // `createOwnProfile` returns undefined if the back end has rejected the new profile.
  const wasProfileRejected = profileIdQuery.isLoaded && !profileIdQuery.value;
  useOnBecomingTrue(wasProfileRejected, () => {
    ownScreen.close();
    // Wait until this screen has closed, so that the previous screen shows the message.
    setTimeout(() => showError('Sorry, please try again.'));
  });
  return {
    profileid: initialProfileID || profileIdQuery.value,
    hasFailed: profileIdQuery.hasFailed,
    refresh: profileIdQuery.refresh,
  };
}

const saveTimeoutMs = 30_000;
const formName = 'Test';

export function useIDForm({ idSet, idSetId, profileId, forEditing, fromAddMore }: IDFormParams = {}) {
  const navigation = useNavigation();
  const route = useRoute();
  const ownScreen = useScreenActions();
  const profile = useProfileID(profileId);
  const { profileid = '' } = profile;
  const form = useFormItems<Items>(() => createFormItems(idSet), formName);
  const [{ toFirstInvalid, scrollRef, positionRefCreator, invalidItemsReporting }] = useState(createPageScroll);
  const input = getInput(form.items);

  /**
   * The `idsetid` of the discount ID that this form has created. If its pictures could not be saved, the next attempt
   * updates this discount ID instead of creating another one.
   */
  const createdIDRef = useRef<string>(undefined);
  const [hasTriedToSave, setHasTriedToSave] = useState(false);

  /** Saves the name, type and pictures of an existing discount ID. Returns whether all changes were saved. */
  function updateIDSet(reference: DiscountIDReference, newInput: IDSetInput): Promise<boolean> {
    // A failed attempt may have saved some of the changes. The next attempt must only send the other changes.
    let mustRefetch = hasTriedToSave;
    const attemptToSave = async () => {
      if (mustRefetch) await getAllIDSets();
      const fetchedIDSet = store.getState().Profile.idSets[reference.profileid]?.[reference.idsetid];
      // `idSet` is missing for a new discount ID. So far, the back end only has the name and type of the new ID.
      const initialIDSet = idSet ?? newInput.details;
      const savedIDSet = mustRefetch ? fetchedIDSet : initialIDSet;
      mustRefetch = true;
      // If the saved ID can't be found, its changes are unknown. Reject without a reason, so that `retryWithTimeout`
      // retries.
      if (!savedIDSet) return Promise.reject();
      return saveIDSet(reference, savedIDSet, newInput);
    };
    return retryWithTimeout(attemptToSave, saveTimeoutMs).then(
      () => true,
      () => false,
    );
  }

  async function createIDSet({ details }: IDSetInput): Promise<string | undefined> {
    const newIDSet = await addIDSet(profileid, details).catch(() => undefined);
    return newIDSet?._id;
  }

  const [save, isSaving] = useAsyncAction(async () => {
    if (!input) {
      form.validate();
      return toFirstInvalid();
    }
    const idsetid = idSetId ?? createdIDRef.current ?? (await createIDSet(input));
    if (!idsetid) return showError('An error occurred when adding an ID set');
    createdIDRef.current = idsetid;
    setHasTriedToSave(true);
    const discountID = { profileid, idsetid };
    const isSaved = await updateIDSet(discountID, input);
    // Fetch the list of discount IDs even after an error. A new ID may then be in the list without its pictures, and
    // the patient can add the pictures there.
    const listRequest = getAllIDSets().catch(() => {});
    if (!isSaved) {
      return showError(
        idSetId ? 'An error occurred when saving your ID.' : 'An error occurred when adding a new ID set.',
      );
    }
    await listRequest;
    const isScreenOpen = await waitUntilFocusedOrClosed(route);
    if (!isScreenOpen) return;
    const options = { pop: true, merge: true };
    if (forEditing || fromAddMore) {
      navigation.navigate(ScreenNames.PWDSelector, { newDiscountID: discountID }, options);
    } else {
      navigation.navigate(ScreenNames.CheckoutInfo, { discountIDs: [discountID] }, options);
    }
  });

  const [remove, isRemoving] = useAsyncAction(async () => {
    if (!idSetId) return;
    const response = await deleteIDSet(profileid, idSetId).catch(() => undefined);
    if (!response) return showError('An error occurred when removing your ID.');
    await getAllIDSets().catch(() => {});
    ownScreen.close();
  });

  const isBusy = isSaving || isRemoving;
  usePreventLeaving(isBusy);
  const hasUnsavedChanges = !!input && (!idSet || hasTriedToSave || hasChanges(idSet, input));
  return {
    profile,
    formProps: { ...form.props, positionRefCreator, invalidItemsReporting },
    scrollRef,
    isIncomplete: !input,
    canSave: hasUnsavedChanges && !isBusy,
    save,
    isSaving,
    remove,
    isRemoving,
  };
}
