import type { FormItems } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { FormFields } from '@/modules/orders/addressBook/constants';
import type { AddressEntry } from '@/modules/orders/addressBook/replies';
import type { Location } from '@/modules/selectors/places/types';
import { Language } from '@/texts/Language';

import { CityField } from '../../components/CityField';
import { mapPinItem } from '../../components/mapPinItem';
import type { AddressEntryParams } from '../../routeNames';

export type Shared = { hasMaps: boolean };

type ServiceType = AddressEntryParams['serviceType'];
type Values = Partial<Record<keyof typeof FormFields, unknown>>;

export function createFormData(values: Values = {}): FormItems {
  const text = (id: keyof Values, label: string, placeholder: string) =>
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
    { ...mapPinItem<Shared>(FormFields.mappin, FormFields.address, (_, { hasMaps }) => hasMaps), value: values.mappin },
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
export function entryOf(items: FormItems, serviceType: ServiceType, edited?: AddressEntry): Omit<AddressEntry, '_id'> {
  const value = (id: keyof Values) => items[id]?.value;
  const pinned: Location | null | undefined = value('mappin');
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
