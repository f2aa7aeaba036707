import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { FormFields } from '@/modules/orders/addressBook/constants';
import type { AddressEntry } from '@/modules/orders/addressBook/replies';
import { Language } from '@/texts/Language';

import { CityField, type CityItem } from '../../components/CityField';
import { mapPinItem, type PinItem } from '../../components/mapPinItem';
import type { AddressEntryParams } from '../../routeNames';

export type Shared = { hasMaps: boolean };

type ServiceType = AddressEntryParams['serviceType'];

export type AddressItems = Partial<{
  addressname: TextItem;
  contactperson: TextItem;
  mobilenumber: PhoneNumberItem;
  address: TextItem;
  city: CityItem;
  mappin: PinItem;
  landmark: TextItem;
  isdefault: SelectionsItem<boolean>;
}>;

type Values = { [ID in keyof AddressItems]?: NonNullable<AddressItems[ID]>['value'] };

export function createFormData(values: Values = {}): AddressItems {
  const text = <ID extends keyof Values>(id: ID, label: string, placeholder: string) =>
    ({ id, type: 'text', label, placeholder, value: String(values[id] ?? ''), allowImmediateSync: true }) as const;
  return dataObjectCreator([
    text(FormFields.addressname, 'Location Name', 'Location Name'),
    text(FormFields.contactperson, Language.get('txt101'), Language.get('txt105')),
    {
      ...text(FormFields.mobilenumber, Language.get('txt102'), Language.get('txt106')),
      type: 'phoneNumber',
      code: '63',
      countryCode: 'PH',
      singleCode: true,
      strictCode: '63',
      strictCountryCode: 'PH',
      strictCodeErrorMessage: 'Number needs to be based in the Philippines',
    },
    text(FormFields.address, Language.get('txt103'), Language.get('txt107')),
    { id: FormFields.city, type: 'custom', component: CityField, label: Language.get('txt620'), value: values.city },
    { ...mapPinItem(FormFields.mappin, FormFields.address, (_, { hasMaps }: Shared) => hasMaps), value: values.mappin },
    { ...text(FormFields.landmark, Language.get('txt104'), Language.get('txt108')), optional: true },
    {
      id: FormFields.isdefault,
      type: 'selections',
      label: 'Save as Default Address?',
      options: ['No', 'Yes'],
      values: [false, true],
      value: values.isdefault,
    },
  ]);
}

export function valuesOf(entry: AddressEntry, serviceType: ServiceType): Values {
  const { name, pin, defaultPharmacy, defaultHomeservice } = entry;
  const [address = '', city = ''] = pin?.name?.split('\n') ?? [];
  return {
    ...entry,
    addressname: name,
    mappin: pin && { address, city, coordinates: { latitude: pin.lat, longitude: pin.lon } },
    isdefault: serviceType && Boolean({ pharmacy: defaultPharmacy, homeservice: defaultHomeservice }[serviceType]),
  };
}

/** The question about the default is about the one service for which the screen was opened. */
export function entryOf(
  items: AddressItems,
  serviceType: ServiceType,
  edited?: AddressEntry,
): Omit<AddressEntry, '_id'> {
  const value = <ID extends keyof Values>(id: ID) =>
    (items[id]?.value ?? undefined) as NonNullable<Values[ID]> | undefined;
  const pinned = value('mappin');
  const isDefault = (service: ServiceType, stored = false) => (serviceType === service ? value('isdefault') : stored);
  return {
    name: value('addressname'),
    contactperson: value('contactperson'),
    mobilenumber: value('mobilenumber'),
    address: value('address'),
    city: value('city'),
    pin: pinned?.coordinates && {
      name: `${pinned.address ?? ''}\n${pinned.city ?? ''}`,
      lat: pinned.coordinates.latitude,
      lon: pinned.coordinates.longitude,
    },
    landmark: value('landmark'),
    defaultPharmacy: isDefault('pharmacy', edited?.defaultPharmacy),
    defaultHomeservice: isDefault('homeservice', edited?.defaultHomeservice),
  };
}
