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
  // A form field's `setValue` prop is a function that creates the setter of the field.
  const createSetter = () => saveSetting;
  return <FormField__Checkbox item={checkboxItem} setValue={createSetter} />;
}
