/*
 * Defines the fields of the address form and maps them to and from a stored address entry.
 * `valuesOf` prepares the values that `addressItems` puts into the fields, and `entryOf` builds
 * the entry to save from the validated values. Everything is computed from the arguments, without
 * shared state. The pin and the default flags have a different shape in the form than in the
 * entry, so a change to one mapping needs the matching change in the other.
 */
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemDefinition, ValuesOf } from '@/modules/forms/useFormItems';
import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import { Language } from '@/texts/Language';

import { CityField, type CityItem } from '../../components/CityField';
import { mapPinItem, type PinItem } from '../../components/mapPinItem';
import type { AddressEntryParams } from '../../routeNames';

export type Shared = { hasMaps: boolean };

type ServiceType = AddressEntryParams['serviceType'];

export type AddressItems = {
  addressname: TextItem;
  contactperson: TextItem;
  mobilenumber: PhoneNumberItem;
  address: TextItem;
  city: CityItem;
  mappin?: PinItem;
  landmark?: TextItem;
  isdefault: SelectionsItem<boolean>;
};

type Values = Partial<ValuesOf<AddressItems>>;

export function addressItems(values: Values): ItemDefinition<AddressItems>[] {
  // `as const` keeps `id` and `type` as literal types, which lets the result match one specific
  // item type. The value falls back to an empty string if the entry or the new address has none.
  const text = <ID extends keyof Values>(id: ID, label: string, placeholder: string) =>
    ({ id, type: 'text', label, placeholder, value: String(values[id] ?? ''), allowImmediateSync: true }) as const;
  return [
    text('addressname', 'Location Name', 'Location Name'),
    text('contactperson', Language.get('txt101'), Language.get('txt105')),
    {
      ...text('mobilenumber', Language.get('txt102'), Language.get('txt106')),
      type: 'phoneNumber',
      code: '63',
      countryCode: 'PH',
      singleCode: true,
      strictCode: '63',
      strictCountryCode: 'PH',
      strictCodeErrorMessage: 'Number needs to be based in the Philippines',
    },
    text('address', Language.get('txt103'), Language.get('txt107')),
    { id: 'city', type: 'custom', component: CityField, label: Language.get('txt620'), value: values.city },
    { ...mapPinItem('mappin', 'address', (_, { hasMaps }: Shared) => hasMaps), value: values.mappin },
    { ...text('landmark', Language.get('txt104'), Language.get('txt108')), optional: true },
    {
      id: 'isdefault',
      type: 'selections',
      label: 'Save as Default Address?',
      options: ['No', 'Yes'],
      values: [false, true],
      value: values.isdefault,
    },
  ];
}

export function valuesOf(entry: AddressEntry, serviceType: ServiceType): Values {
  // `same` collects whatever needs no renaming, so a new field with equal names on both sides
  // needs no change here.
  const { name, pin, defaultPharmacy, defaultHomeservice, ...same } = entry;
  // "12 Main St\nMakati" gives the address "12 Main St" and the city "Makati". A name without a
  // line break leaves the city empty, and a missing pin leaves both empty.
  const [address = '', city = ''] = pin?.name?.split('\n') ?? [];
  return {
    ...same,
    addressname: name,
    mappin: pin && { address, city, coordinates: { latitude: pin.lat, longitude: pin.lon } },
    isdefault: serviceType && Boolean({ pharmacy: defaultPharmacy, homeservice: defaultHomeservice }[serviceType]),
  };
}

/** The question about the default is about the one service for which the screen was opened. */
export function entryOf(
  { addressname, mappin, isdefault, ...same }: ValuesOf<AddressItems>,
  serviceType: ServiceType,
  edited?: AddressEntry,
) {
  // Answers for one service at a time: the form's answer for the service of the screen, or else
  // the stored flag. With `serviceType` "homeservice", `defaultPharmacy` keeps its value from
  // `edited`, or becomes false for a new address. Without a service, both stored flags are kept.
  const isDefault = (service: ServiceType, stored = false) => (serviceType === service ? isdefault : stored);
  return {
    ...same,
    name: addressname,
    pin: mappin?.coordinates
      ? {
          name: `${mappin.address ?? ''}\n${mappin.city ?? ''}`,
          lat: mappin.coordinates.latitude,
          lon: mappin.coordinates.longitude,
        }
      : null,
    defaultPharmacy: isDefault('pharmacy', edited?.defaultPharmacy),
    defaultHomeservice: isDefault('homeservice', edited?.defaultHomeservice),
  };
}
