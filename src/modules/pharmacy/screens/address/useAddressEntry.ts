/*
 * Runs the screen on which a patient creates, edits or removes an address. The hook loads the
 * edited entry from the store or prefills a new one from the account, and feeds it to the form
 * items. Saving validates the form, converts the values, calls the address book service and then
 * hands the result to the previous screen. The form is ready only once the check for Google
 * services has settled, because the visibility of the map pin depends on it.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { namesCombinerArgs } from '@/core/text';
import { isMatch } from '@/core/values';
import { createPageScroll } from '@/modules/forms/controller/createPageScroll';
import type { FormComponentProps } from '@/modules/forms/engine/types';
import { checkPhoneNumber, HOME_COUNTRY } from '@/modules/forms/phone/phoneNumbers';
import { useFormItems } from '@/modules/forms/useFormItems';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { useConfirmExit } from '@/modules/modals/confirmation/useConfirmExit';
import { ScreenNames } from '@/modules/orders/addressBook/constants';
import { AddressBookService } from '@/modules/orders/addressBook/service';
import { hasGoogleServices } from '@/platform/device/device';

import { showSuccessAfter } from '../../messages';
import type { AddressEntryParams } from '../../routeNames';
import {
  type AddressFormSharedData,
  type AddressItems,
  convertEntryToValues,
  convertValuesToEntry,
  createAddressItems,
} from './addressForm';

export function useAddressEntry(params: AddressEntryParams) {
  const { type = 'create', serviceType, entryID = '', prevState, __sourceRequest } = params;
  const navigation = useNavigation();
  const route = useRoute();
  const ownScreen = useScreenActions();
  const confirm = useConfirm();
  // Read once, when the screen opens. The entry therefore stays the same while the form is open,
  // even if an update or a deletion changes the store.
  const [previousEntry] = useState(() =>
    type === 'edit' ? store.getState().AddressBook.entryObjects[entryID] : undefined,
  );
  const { items, props, change, validate } = useFormItems<AddressItems>(
    () => createAddressItems(previousEntry ? convertEntryToValues(previousEntry, serviceType) : getNewEntryValues()),
    ScreenNames.AddressBookEntry,
  );
  const values = Object.values(items).map(({ value }) => value);
  // `useState` ignores its argument after the first render, so this keeps the values from before
  // any input. The exit confirmation compares against them.
  const [initialValues] = useState(values);
  const [sharedData, setSharedData] = useState<AddressFormSharedData>();
  const [isValid, setIsValid] = useState(false);
  const [pageScroll] = useState(createPageScroll);
  const { scrollRef, positionRefCreator, invalidItemsReporting, toFirstInvalid: scrollToFirstInvalidItem } = pageScroll;

  const isEntryMissing = type !== 'create' && !previousEntry;
  // A missing entry closes the screen before the check starts, so `isReady` stays false. If the
  // check itself fails, the form opens without the map pin.
  useEffect(() => {
    if (isEntryMissing) return navigation.goBack();
    void hasGoogleServices()
      .catch(() => false)
      .then((hasMaps) => setSharedData({ hasMaps }));
  }, [isEntryMissing, navigation]);

  const leave = useConfirmExit(() => !isMatch(values, initialValues));
  useBackKey(leave);

  /** Closes the screen and passes the saved entry to the previous screen. */
  async function closeWithResult(value: object) {
    // The request can finish while another screen is in front. Navigation waits for this screen to
    // be focused again, and is skipped if it was closed in the meantime.
    const isFocused = await waitUntilFocusedOrClosed(route);
    if (!isFocused) return;
    // With `__sourceRequest` "req1", the params are `{ req1: { value } }`, so the previous screen
    // can tell which request was answered. Without it, they are just `{ value }`.
    const result = __sourceRequest ? { [__sourceRequest]: { value } } : { value };
    const hasReturned = returnTo(prevState as OpenRoute<object> | undefined, result);
    if (!hasReturned) navigation.goBack();
  }

  // Both error paths return early, so the success message only follows a completed request. It
  // also appears if the patient has closed the screen while the request was running.
  const [save, isSaving] = useAsyncAction(async () => {
    const validValues = validate();
    if (!validValues) return scrollToFirstInvalidItem();
    const entry = convertValuesToEntry(validValues, { serviceType, previousEntry });
    try {
      if (previousEntry) {
        const updatedEntry = await AddressBookService.updateEntry(previousEntry._id, entry);
        await closeWithResult(updatedEntry);
      } else {
        const newEntry = await AddressBookService.createEntry(entry);
        // For a new entry, the previous screen expects a list.
        await closeWithResult([newEntry]);
      }
    } catch {
      return showError('Update failed, please try again.');
    }
    showSuccessAfter(100, previousEntry ? 'Update successful.' : 'New address has been added successfully.');
  });

  // After a failure the screen stays open, so the patient can try again.
  const [remove, isRemoving] = useAsyncAction(async () => {
    try {
      await AddressBookService.deleteEntry(entryID);
    } catch {
      return showError('Deletion failed, please try again.');
    }
    ownScreen.close();
    showSuccessAfter(100, 'Successfully deleted');
  });

  async function confirmAndRemove() {
    const pressedButton = await confirm({
      heading: 'Are you sure you want to remove this location?',
      primaryActionTitle: 'No, Cancel',
      secondaryActionTitle: 'Yes, Remove',
    });
    // Only the explicit second button removes the entry; any other outcome of the dialog leaves it
    // untouched.
    if (pressedButton === 'SECONDARY') await remove();
  }

  const form: FormComponentProps = {
    ...props,
    sharedData,
    positionRefCreator,
    invalidItemsReporting,
    // This handler replaces the one from `props`, so it has to call that one itself, or the form
    // items would miss the input. `items` still holds the values of the last render, which makes
    // the comparison with `changedItems` possible. Events that repeat the same text keep the pin.
    // A cleared pin is saved as null.
    onDataChange(target, changedItems) {
      props.onDataChange?.(target, changedItems);
      const hasChanged = (id: 'address' | 'city') => changedItems[id] && changedItems[id].value !== items[id].value;
      // If the street or the city has changed, the old pin is at the wrong place.
      if (hasChanged('address') || hasChanged('city')) change({ mappin: { value: null, valid: undefined } });
    },
    onFormValidityCheck: ({ data }) => setIsValid(!!data),
  };
  return {
    isReady: !!sharedData,
    isEditing: !!previousEntry,
    isBusy: isSaving || isRemoving,
    form,
    isValid,
    scrollRef,
    leave,
    save,
    confirmAndRemove,
  };
}

/**
 * The address fields are left out, so they start empty. Name and phone number come from the
 * account and can be changed in the form.
 */
function getNewEntryValues() {
  const { Account, AddressBook } = store.getState();
  const { firstname, lastname, mobilenumber } = Account.details;
  const isFirstEntry = AddressBook.entriesInfo.list.length === 0;
  // `formattedNumber` is empty for a foreign number, because the form only accepts Philippine numbers.
  const { formattedNumber } = checkPhoneNumber(mobilenumber ?? '', { strictCountryCode: HOME_COUNTRY });
  return {
    contactperson: namesCombinerArgs(firstname, lastname),
    mobilenumber: formattedNumber,
    // The first address is the default. For any other address, the form asks whether it should be the default.
    isdefault: isFirstEntry ? true : undefined,
  };
}
