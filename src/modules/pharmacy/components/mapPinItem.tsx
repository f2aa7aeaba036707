import Pin from '@tabler/icons/outline/map-pin.svg';

import { Theme } from '@/components/theme/Theme';
import { showError } from '@/core/snackbar/showMessage';
import type { ListBoxItem } from '@/modules/forms/items/listBoxV3';
import type { FormItems } from '@/modules/forms/types';
import type { City } from '@/modules/orders/constants';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { Location } from '@/modules/selectors/places/types';

export type PinItem = ListBoxItem<Location>;

type Pinned = { value?: Location | null };
type WithCity = { city?: { value?: City | null } };

const oneLine = { numberOfLines: 1 };
const incomplete = 'Please enter a complete address first';

/** A form's pin on the map. It is asked for, and then required, once the street and the item "city" are filled in. */
export function mapPinItem<Shared, ID extends string>(
  id: ID,
  streetID: string,
  isWanted: (formData: FormItems, sharedData: Shared) => boolean,
): PinItem & { id: ID } {
  const hasAddress = (formData: FormItems) => Boolean(formData.city?.value && formData[streetID]?.value);
  const isShown = (formData: FormItems, sharedData: Shared) => hasAddress(formData) && isWanted(formData, sharedData);
  return {
    id,
    type: 'listBoxV3',
    label: 'Map Pin',
    placeholder: 'Pin Location',
    icon: <Pin aria-hidden width={28} height={28} color={Theme.Colors.brand.primary} strokeWidth={1.5} />,
    clearItem: true,
    title: ({ value }: Pinned) => (value ? value.address || `Longitude: ${value.coordinates?.longitude}` : ''),
    subtitle: ({ value }: Pinned) => (value ? value.city || `Latitude: ${value.coordinates?.latitude}` : ''),
    titleTextProps: oneLine,
    subtitleTextProps: oneLine,
    filterScreenProps: { dataType: ExpectedDataTypes.Geolocation },
    precondition(formData, reject) {
      if (hasAddress(formData)) {
        const { city }: WithCity = formData;
        return { search: `${formData[streetID]?.value} ${city?.value?.name ?? ''}` };
      }
      reject(incomplete);
      showError(incomplete);
      return undefined;
    },
    visible: (_, formData, { sharedData }) => isShown(formData, sharedData),
    optional: (_, formData, sharedData) => !isShown(formData, sharedData),
  };
}
