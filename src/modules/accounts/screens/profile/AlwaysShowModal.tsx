import { debugKeys, System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { FormField__Checkbox } from '@/modules/forms/fields/FormField__Checkbox';

const { shouldAlwaysShowModal, shouldShowModalButton } = debugKeys;

const saveSetting = (value: unknown) => store.dispatch(System.updateSettings(shouldAlwaysShowModal, value));

/** A setting for testers: shows one-time guides every time. */
export function AlwaysShowModal() {
  const settings = useAppSelector((state) => state.System.settings);
  if (!settings[shouldShowModalButton]) return null;
  const checkboxItem = {
    id: shouldAlwaysShowModal,
    type: 'checkbox',
    checkboxLabel: 'Always Show Modal',
    value: Boolean(settings[shouldAlwaysShowModal]),
  } as const;
  // The form field calls `setValue` to get the function that saves the value.
  const getSaveFunction = () => saveSetting;
  return <FormField__Checkbox item={checkboxItem} setValue={getSaveFunction} />;
}
