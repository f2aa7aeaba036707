import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { namesCombinerArgs } from '@/core/text';
import { isMatch } from '@/core/values';
import type { FormComponentProps } from '@/modules/forms/engine/types';
import { createPageScroll } from '@/modules/forms/host/createPageScroll';
import { checkPhoneNumber, HOME_COUNTRY } from '@/modules/forms/phone/phoneNumbers';
import { useFormItems } from '@/modules/forms/useFormItems';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { useConfirmExit } from '@/modules/modals/confirmation/useConfirmExit';
import { ScreenNames } from '@/modules/orders/addressBook/constants';
import { AddressBookService } from '@/modules/orders/addressBook/service';
import { hasGoogleServices } from '@/platform/device/device';

import { tellSuccessAfter } from '../../messages';
import type { AddressEntryParams } from '../../routeNames';
import { type AddressItems, addressItems, entryOf, type Shared, valuesOf } from './formData';

export function useAddressEntry(params: AddressEntryParams) {
  const { type = 'create', serviceType, entryID = '', prevState, __sourceRequest } = params;
  const navigation = useNavigation();
  const route = useRoute();
  const ownScreen = useOwnScreen();
  const ask = useConfirm();
  const [edited] = useState(() => (type === 'edit' ? store.getState().AddressBook.entryObjects[entryID] : undefined));
  const { items, props, change, validate } = useFormItems<AddressItems>(
    () => addressItems(edited ? valuesOf(edited, serviceType) : newValues()),
    ScreenNames.AddressBookEntry,
  );
  const values = Object.values(items).map(({ value }) => value);
  const [first] = useState(values);
  const [sharedData, setSharedData] = useState<Shared>();
  const [isValid, setIsValid] = useState(false);
  const [{ scrollRef, positionRefCreator, invalidItemsReporting, toFirstInvalid }] = useState(createPageScroll);

  const isPossible = type === 'create' || !!edited;
  useEffect(() => {
    if (!isPossible) return navigation.goBack();
    void hasGoogleServices()
      .catch(() => false)
      .then((hasMaps) => setSharedData({ hasMaps }));
  }, [isPossible, navigation]);

  const leave = useConfirmExit(() => !isMatch(values, first));
  useBackKey(leave);

  async function answer(value: object) {
    if (!(await waitForFocus(route))) return;
    const result = __sourceRequest ? { [__sourceRequest]: { value } } : { value };
    if (!returnTo(prevState as OpenRoute<object> | undefined, result)) navigation.goBack();
  }

  const [save, isSaving] = useAsyncAction(async () => {
    const given = validate();
    if (!given) return toFirstInvalid();
    const entry = entryOf(given, serviceType, edited);
    try {
      if (edited) await answer(await AddressBookService.updateEntry(edited._id, entry));
      else await answer([await AddressBookService.createEntry(entry)]);
    } catch {
      return showError('Update failed, please try again.');
    }
    tellSuccessAfter(100, edited ? 'Update successful.' : 'New address has been added successfully.');
  });

  const [remove, isRemoving] = useAsyncAction(async () => {
    try {
      await AddressBookService.deleteEntry(entryID);
    } catch {
      return showError('Deletion failed, please try again.');
    }
    ownScreen.close();
    tellSuccessAfter(100, 'Successfully deleted');
  });

  async function askToRemove() {
    const answer = await ask({
      heading: 'Are you sure you want to remove this location?',
      primaryActionTitle: 'No, Cancel',
      secondaryActionTitle: 'Yes, Remove',
    });
    if (answer === 'SECONDARY') await remove();
  }

  const form: FormComponentProps = {
    ...props,
    sharedData,
    positionRefCreator,
    invalidItemsReporting,
    onDataChange(target, changed) {
      props.onDataChange?.(target, changed);
      // Another street or city needs another pin.
      const isNew = (id: 'address' | 'city') => changed[id] && changed[id].value !== items[id].value;
      if (isNew('address') || isNew('city')) change({ mappin: { value: null, valid: undefined } });
    },
    onFormValidityCheck: ({ data }) => setIsValid(!!data),
  };
  const isBusy = isSaving || isRemoving;
  return { ready: !!sharedData, isEditing: !!edited, isBusy, form, isValid, scrollRef, leave, save, askToRemove };
}

function newValues() {
  const { Account, AddressBook } = store.getState();
  const { firstname, lastname, mobilenumber } = Account.details;
  const isdefault = AddressBook.entriesInfo.list.length ? undefined : true;
  // One from abroad isn't taken here.
  const { formattedNumber } = checkPhoneNumber(mobilenumber ?? '', { strictCountryCode: HOME_COUNTRY });
  return { contactperson: namesCombinerArgs(firstname, lastname), mobilenumber: formattedNumber, isdefault };
}
