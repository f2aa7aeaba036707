/*
 * Holds the state and the requests behind the form for one discount ID. It finds or creates the
 * profile that owns the card, builds the form fields from an optional saved card and derives
 * `input` from them on each render. Saving creates the card if necessary, sends its pictures and
 * details with `saveIDSet`, refreshes the store and passes a reference to the list or the
 * checkout. The ID of a created card and the fact that saving was tried outlive a failed attempt,
 * so that the next one continues from there.
 */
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
import type { IDSet } from '@/modules/profiles/slice';

import type { IDFormParams } from '../../routeNames';
import { hasChanges, type IDCardInput, idTypeNames, saveIDSet } from './saveIDSet';

/**
 * The keys must equal the `id` values in `createFormItems`, because `getInput` reads the fields by
 * these names.
 */
type Items = Partial<{
  name: TextItem;
  scOrPwd: RadioListItem<DiscountType>;
  pwdDiscount: DiscountItem;
  scDiscount: DiscountItem;
}>;

const typeOptions = (['pwd', 'sc'] as const).map((id) => ({ id, label: idTypeNames[id] }));

function createFormItems(idSet?: IDSet): ItemDefinition<Items>[] {
  // Wraps each picture in an array under its type, the shape that `getPictureID` reads. Example: a
  // picture with the `itemtype` 'idfront' ends up as `{ idfront: [picture] }`.
  const savedPictureEntries = Object.values(idSet?.ids ?? {}).map((picture) => {
    const { itemtype } = picture;
    return [itemtype, [{ ...picture, idtype: itemtype }]];
  });

  // Keeps the ID as a literal type such as 'pwdDiscount', because a plain string wouldn't match a
  // key of `Items`.
  type PicturesItem<Type extends DiscountType> = DiscountItem & { id: `${Type}Discount` };
  const createPicturesItem = <Type extends DiscountType>(discountType: Type): PicturesItem<Type> => {
    const isSelected = (items: Items) => items.scOrPwd?.value === discountType;
    // Only the field for the card's saved type starts with pictures. After a switch to the other
    // type, the patient has to add new ones.
    const hasSavedPictures = idSet?.idtype === discountType && savedPictureEntries.length > 0;
    return {
      id: `${discountType}Discount`,
      type: 'custom',
      component: RenderItem__DiscountPWD,
      discountType,
      multiple: false,
      showLabelArea: false,
      // Both picture fields exist at the same time. The one for the other type is hidden and also
      // optional, so that validation doesn't ask for pictures the patient can't see.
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

/** Returns undefined if the name, the type or a picture is missing. */
function getInput(formFields: Items): IDCardInput | undefined {
  const { name: nameField, scOrPwd: typeField, pwdDiscount, scDiscount, ...otherFields } = formFields;
  // Causes a type error if a new form field is missing above.
  otherFields satisfies NoFields;
  // A name that consists only of spaces counts as missing.
  const name = nameField?.value?.trim();
  const idtype = typeField?.value;
  if (!name || !idtype) return undefined;

  const picturesField = idtype === 'pwd' ? pwdDiscount : scDiscount;
  // In this form, the field contains the pictures of only one card.
  const picturesByCard = picturesField?.value ?? [];
  // An empty array gives undefined here, which the next line treats as missing pictures.
  const [cardPictures] = picturesByCard;
  if (!cardPictures || !hasAllPictures(picturesByCard, idtype)) return undefined;
  return { details: { name, idtype }, pictures: cardPictures };
}

/**
 * Applies only if the account has no gender, since `??` keeps a stored code even if it is 0.
 */
const maleGenderCode = 0;

/** Returns undefined if the back end rejects the profile. */
async function createOwnProfile(): Promise<string | undefined> {
  const { firstname, middlename, lastname, birthdate, gender, mobilenumber, email } = store.getState().Account.details;
  // Keeps the part before the 'T' of an ISO timestamp, which is the date without the time. Without
  // a birth date, the result is undefined.
  const [birthday] = birthdate?.split('T') ?? [];
  try {
    const { profileid } = await createProfile({
      firstname,
      middlename,
      lastname,
      birthdate: birthday,
      mobilenumber,
      email,
      gender: gender ?? maleGenderCode,
      tokens: [],
    });
    return profileid;
  } catch (error) {
    // After an outage, `useProfileID` retries, and first checks whether the back end has created the profile.
    if (isOutage(error)) throw error;
    // Returning instead of throwing makes the query count as loaded without a value, which
    // `useProfileID` takes as a rejection.
    return undefined;
  }
}

async function fetchOrCreateProfileID({ isScreenOpen }: { isScreenOpen: () => boolean }): Promise<string | undefined> {
  const [firstProfile] = await getProfiles();
  if (firstProfile) return firstProfile.profileid;
  // Don't create a profile for a patient who has left the form in the meantime.
  return isScreenOpen() ? createOwnProfile() : undefined;
}

/** If the account has no profile, creates one. */
function useProfileID(initialProfileID?: string) {
  const formScreen = useScreenActions();
  const isMounted = useIsMounted();
  // Passes `isMounted` as a function, so that it is evaluated after the profiles have been fetched
  // and not when the query starts. With a profile ID from the route, no request is needed.
  const profileIdQuery = useQuery(() => fetchOrCreateProfileID({ isScreenOpen: isMounted }), [isMounted], {
    enabled: !initialProfileID,
  });
  // A response without an ID means that the back end has rejected the new profile.
  const isProfileRejected = profileIdQuery.isLoaded && !profileIdQuery.value;
  useOnBecomingTrue(isProfileRejected, () => {
    formScreen.close();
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
  const formScreen = useScreenActions();
  const profile = useProfileID(profileId);
  const { profileid = '' } = profile;
  const form = useFormItems<Items>(() => createFormItems(idSet), formName);
  // The initialiser runs once, so the scroll helpers and their refs stay the same for as long as
  // the screen exists.
  const [{ toFirstInvalid, scrollRef, positionRefCreator, invalidItemsReporting }] = useState(createPageScroll);
  const input = getInput(form.items);

  /**
   * If the pictures of a new card can't be saved, the next attempt updates that card instead of creating another one.
   */
  const createdCardIdRef = useRef<string>(undefined);
  // This is state and not a ref, because `hasUnsavedChanges` depends on it and the button must be
  // rendered again.
  const [hasTriedToSave, setHasTriedToSave] = useState(false);

  /** Returns whether all changes were saved. */
  function updateCard(cardReference: DiscountIDReference, newInput: IDCardInput): Promise<boolean> {
    // A failed attempt can have saved some changes. The next attempt must only send the others.
    let mustRefetch = hasTriedToSave;
    const attemptToSave = async () => {
      if (mustRefetch) await getAllIDSets();
      const storedCard = store.getState().Profile.idSets[cardReference.profileid]?.[cardReference.idsetid];
      const newCardWithoutPictures = newInput.details;
      const initialCard = idSet ?? newCardWithoutPictures;
      // The first attempt compares with the card the form was opened with. A card that was just
      // created already has the new details, so only its pictures are sent. Later attempts compare
      // with what the back end has really stored.
      const savedCard = mustRefetch ? storedCard : initialCard;
      // Set before anything is sent, so that an attempt that fails halfway also leads to a new
      // fetch.
      mustRefetch = true;
      // A rejection without a reason makes `retryWithTimeout` retry.
      if (!savedCard) return Promise.reject();
      return saveIDSet(cardReference, savedCard, newInput);
    };
    return retryWithTimeout(attemptToSave, saveTimeoutMs).then(
      () => true,
      () => false,
    );
  }

  async function createCard({ details }: IDCardInput): Promise<string | undefined> {
    // A failure becomes undefined, so that `save` can show its message and stop before any picture
    // is sent.
    const newCard = await addIDSet(profileid, details).catch(() => undefined);
    return newCard?._id;
  }

  const [save, isSaving] = useAsyncAction(async () => {
    if (!input) {
      form.validate();
      return toFirstInvalid();
    }
    // Prefers the card being edited, then one created by an earlier attempt, and creates a card
    // only if there is neither.
    const idsetid = idSetId ?? createdCardIdRef.current ?? (await createCard(input));
    if (!idsetid) return showError('An error occurred when adding an ID set');
    createdCardIdRef.current = idsetid;
    // The `updateCard` call below still sees the value from its own render. The first press
    // therefore doesn't fetch the card in advance, but the next press does.
    setHasTriedToSave(true);
    const cardReference = { profileid, idsetid };
    const isSaved = await updateCard(cardReference, input);
    // Fetch the list even after an error, because the back end may have created the card without its pictures.
    const listRequest = getAllIDSets().catch(() => {});
    if (!isSaved) {
      return showError(
        idSetId ? 'An error occurred when saving your ID.' : 'An error occurred when adding a new ID set.',
      );
    }
    // The next screen reads the card from the store, so the list must arrive before the
    // navigation. If fetching it fails, the navigation goes ahead anyway.
    await listRequest;
    // If the form has closed in the meantime, the card remains saved, but the patient isn't moved
    // to another screen.
    const isScreenOpen = await waitUntilFocusedOrClosed(route);
    if (!isScreenOpen) return;
    const options = { pop: true, merge: true };
    // The list adds the new card to its selection. The checkout gets an array with this card as
    // its only entry.
    if (forEditing || fromAddMore) {
      navigation.navigate(ScreenNames.PWDSelector, { newDiscountID: cardReference }, options);
    } else {
      navigation.navigate(ScreenNames.CheckoutInfo, { discountIDs: [cardReference] }, options);
    }
  });

  const [remove, isRemoving] = useAsyncAction(async () => {
    if (!idSetId) return;
    const response = await deleteIDSet(profileid, idSetId).catch(() => undefined);
    if (!response) return showError('An error occurred when removing your ID.');
    // The card is already gone from the back end, so a failed refresh doesn't keep the form open.
    await getAllIDSets().catch(() => {});
    formScreen.close();
  });

  const isBusy = isSaving || isRemoving;
  usePreventLeaving(isBusy);
  // After a failed attempt, comparing with `idSet` isn't enough. Example: a switch to 'sc' is
  // saved in part and the patient goes back to 'pwd'. The input equals `idSet` again, but the back
  // end may differ, so saving stays possible.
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
