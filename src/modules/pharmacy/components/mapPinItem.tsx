import Pin from '@tabler/icons/outline/map-pin.svg';

import { Theme } from '@/components/theme/Theme';
import { showError } from '@/core/snackbar/showMessage';
import type { ListBoxItem } from '@/modules/forms/items/listBoxV3';
import type { FormItems } from '@/modules/forms/types';
import type { City } from '@/modules/orders/constants';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { Location } from '@/modules/selectors/places/types';

export type PinItem = ListBoxItem<Location>;

type PinField = { value?: Location | null };

const singleLine = { numberOfLines: 1 };
const incompleteAddressMessage = 'Please enter a complete address first';

const formatPinTitle = ({ value: location }: PinField) => {
  if (!location) return '';
  return location.address || `Longitude: ${location.coordinates?.longitude}`;
};

const formatPinSubtitle = ({ value: location }: PinField) => {
  if (!location) return '';
  return location.city || `Latitude: ${location.coordinates?.latitude}`;
};

/**
 * Creates a form field for a map pin. The field appears if `isNeeded` returns true and the form has a street and a
 * city.
 */
export function createMapPinItem<SharedData, ID extends string>(
  id: ID,
  streetID: string,
  isNeeded: (formData: FormItems, sharedData: SharedData) => boolean,
): PinItem & { id: ID } {
  const hasAddress = (formData: FormItems) => Boolean(formData.city?.value && formData[streetID]?.value);
  const isShown = (formData: FormItems, sharedData: SharedData) =>
    hasAddress(formData) && isNeeded(formData, sharedData);

  return {
    id,
    type: 'listBoxV3',
    label: 'Map Pin',
    placeholder: 'Pin Location',
    icon: <Pin aria-hidden width={28} height={28} color={Theme.Colors.brand.primary} strokeWidth={1.5} />,
    clearItem: true,
    title: formatPinTitle,
    subtitle: formatPinSubtitle,
    titleTextProps: singleLine,
    subtitleTextProps: singleLine,
    filterScreenProps: { dataType: ExpectedDataTypes.Geolocation },
    /** Returns the address that the map searches for, or undefined to keep the map closed. */
    precondition(formData, reject) {
      if (!hasAddress(formData)) {
        reject(incompleteAddressMessage);
        showError(incompleteAddressMessage);
        return undefined;
      }
      const street = formData[streetID]?.value;
      const { city }: { city?: { value?: City | null } } = formData;
      return { search: `${street} ${city?.value?.name ?? ''}` };
    },
    visible: (_item, formData, { sharedData }) => isShown(formData, sharedData),
    optional: (_item, formData, sharedData) => !isShown(formData, sharedData),
  };
}
