import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { useBackKey } from '@/core/hooks/useBackKey';
import { useOnePress } from '@/core/hooks/useOnePress';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { whenInFront } from '@/core/navigation/whenInFront';
import { tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { namesCombinerArgs } from '@/core/text';
import { holds } from '@/core/values';
import type { FormComponentProps, FormHandle } from '@/modules/forms/engine/types';
import { pageScroll } from '@/modules/forms/host/pageScroll';
import type { FormItem, FormItems } from '@/modules/forms/types';
import { useExitQuestion } from '@/modules/modals/confirmation/useExitQuestion';
import { FormOrder, ScreenNames } from '@/modules/orders/addressBook/constants';
import { AddressBookService } from '@/modules/orders/addressBook/service';
import { hasGoogleServices } from '@/platform/device/device';

import { tellSuccessAfter } from '../../messages';
import type { AddressEntryParams } from '../../routeNames';
import { createFormData, entryOf, type Shared, valuesOf } from './formData';

export function useAddressEntry(params: AddressEntryParams) {
  const { type = 'create', serviceType, entryID = '', prevState, __sourceRequest } = params;
  const navigation = useNavigation();
  const route = useRoute();
  const ownScreen = useOwnScreen();
  const ref = useRef<FormHandle>(null);
  const [edited] = useState(() => (type === 'edit' ? store.getState().AddressBook.entryObjects[entryID] : undefined));
  const [first] = useState(() => createFormData(edited ? valuesOf(edited, serviceType) : newValues()));
  const [items, setItems] = useState(first);
  const [sharedData, setSharedData] = useState<Shared>();
  const [isValid, setIsValid] = useState(false);
  const [{ scrollRef, positionRefCreator, invalidItemsReporting, toFirstInvalid }] = useState(pageScroll);

  const isPossible = type === 'create' || !!edited;
  useEffect(() => {
    if (!isPossible) return navigation.goBack();
    void hasGoogleServices()
      .catch(() => false)
      .then((hasMaps) => setSharedData({ hasMaps }));
  }, [isPossible, navigation]);

  const leave = useExitQuestion(() => !holds(entryOf(items, serviceType), entryOf(first, serviceType)));
  useBackKey(leave);

  async function answer(value: object) {
    if (!(await whenInFront(route))) return;
    const result = __sourceRequest ? { [__sourceRequest]: { value } } : { value };
    if (!returnTo(prevState as OpenRoute<object> | undefined, result)) navigation.goBack();
  }

  const [save, isSaving] = useOnePress(async () => {
    if (!ref.current?.validateTargetData()) return toFirstInvalid();
    const entry = entryOf(ref.current.getFormData(), serviceType, edited);
    try {
      if (edited) {
        await AddressBookService.updateEntry(edited._id, entry);
        // Only the old pin was checked with the patient.
        await answer({ ...entry, _id: edited._id, confirmed: edited.confirmed && holds(edited.pin, entry.pin) });
      } else await answer([await AddressBookService.createEntry(entry)]);
    } catch {
      return tellError('Update failed, please try again.');
    }
    tellSuccessAfter(100, edited ? 'Update successful.' : 'New address has been added successfully.');
  });

  const [remove, isRemoving] = useOnePress(async () => {
    returnTo(route);
    try {
      await AddressBookService.deleteEntry(entryID);
    } catch {
      return tellError('Deletion failed, please try again.');
    }
    ownScreen.close();
    tellSuccessAfter(100, 'Successfully deleted');
  });

  const askToRemove = () =>
    navigation.navigate('Modal__Confirmation', {
      heading: 'Are you sure you want to remove this location?',
      primaryActionTitle: 'No, Cancel',
      secondaryActionTitle: 'Yes, Remove',
      PrimaryAction: () => void returnTo(route),
      SecondaryAction: remove,
    });

  const form: FormComponentProps = {
    ref,
    formName: ScreenNames.AddressBookEntry,
    targetData: ScreenNames.AddressBookEntry,
    data: items,
    order: FormOrder,
    sharedData,
    positionRefCreator,
    invalidItemsReporting,
    onDataChange: (_, changed) => setItems((held) => merged(held, changed)),
    onFormValidityCheck: (validity) => setIsValid(!!validity[ScreenNames.AddressBookEntry]),
  };
  const isBusy = isSaving || isRemoving;
  return { ready: !!sharedData, isEditing: !!edited, isBusy, form, isValid, scrollRef, leave, save, askToRemove };
}

function newValues() {
  const { Account, AddressBook } = store.getState();
  const { firstname, lastname, mobilenumber } = Account.details;
  const isdefault = AddressBook.entriesInfo.list.length ? undefined : true;
  return { contactperson: namesCombinerArgs(firstname, lastname), mobilenumber, isdefault };
}

/** Another street or city needs another pin. */
function merged(held: FormItems, changed: FormItems): FormItems {
  const items = { ...held, ...changed };
  if (items.city?.value === held.city?.value && items.address?.value === held.address?.value) return items;
  return { ...items, mappin: { ...items.mappin, value: null, valid: undefined } as FormItem };
}
