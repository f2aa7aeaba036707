/*
 * Translates between a stored address entry and the fields of the address form, in both
 * directions. `convertEntryToValues` turns an entry into starting values, `createAddressItems`
 * builds the field definitions from such values, and `convertValuesToEntry` turns the completed
 * values back into an entry for saving. The functions share no state. An entry has one default
 * flag per service but the form has a single field `isdefault`, so both conversions need the same
 * `serviceType`.
 */
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemDefinition, ValuesOf } from '@/modules/forms/useFormItems';
import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import { Language } from '@/texts/Language';

import { CityField, type CityItem } from '../../components/CityField';
import { createMapPinItem, type PinItem } from '../../components/mapPinItem';
import type { AddressEntryParams } from '../../routeNames';

export type AddressFormSharedData = { hasMaps: boolean };

type ServiceType = NonNullable<AddressEntryParams['serviceType']>;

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

type FormValues = Partial<ValuesOf<AddressItems>>;

export function createAddressItems(values: FormValues): ItemDefinition<AddressItems>[] {
  // A missing value becomes an empty string, so the input never shows the word "undefined".
  // Callers spread the result first and then override single properties, as the phone number does
  // with `type`.
  const createTextItem = <ID extends keyof FormValues>(id: ID, texts: { label: string; placeholder: string }) =>
    ({ id, type: 'text', ...texts, value: String(values[id] ?? ''), allowImmediateSync: true }) as const;
  const isPinVisible = (_formData: unknown, { hasMaps }: AddressFormSharedData) => hasMaps;
  return [
    createTextItem('addressname', { label: 'Location Name', placeholder: 'Location Name' }),
    createTextItem('contactperson', { label: Language.get('txt101'), placeholder: Language.get('txt105') }),
    {
      ...createTextItem('mobilenumber', { label: Language.get('txt102'), placeholder: Language.get('txt106') }),
      type: 'phoneNumber',
      code: '63',
      countryCode: 'PH',
      singleCode: true,
      strictCode: '63',
      strictCountryCode: 'PH',
      strictCodeErrorMessage: 'Number needs to be based in the Philippines',
    },
    createTextItem('address', { label: Language.get('txt103'), placeholder: Language.get('txt107') }),
    { id: 'city', type: 'custom', component: CityField, label: Language.get('txt620'), value: values.city },
    { ...createMapPinItem('mappin', 'address', isPinVisible), value: values.mappin },
    {
      ...createTextItem('landmark', { label: Language.get('txt104'), placeholder: Language.get('txt108') }),
      optional: true,
    },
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

export function convertEntryToValues(entry: AddressEntry, serviceType?: ServiceType): FormValues {
  // The fields that are not named here have the same name in the form and pass through unchanged.
  const { name, pin, defaultPharmacy, defaultHomeservice, ...otherFields } = entry;
  // The name of a pin contains the address in the first line and the city in the second line.
  const [address = '', city = ''] = pin?.name?.split('\n') ?? [];
  // With `serviceType` "pharmacy", `isdefault` becomes the stored `defaultPharmacy`, and a missing
  // flag counts as false. Without a service, `isdefault` stays undefined and no answer is
  // preselected.
  const defaultsByService = { pharmacy: defaultPharmacy, homeservice: defaultHomeservice };
  return {
    ...otherFields,
    addressname: name,
    mappin: pin && { address, city, coordinates: { latitude: pin.lat, longitude: pin.lon } },
    isdefault: serviceType && Boolean(defaultsByService[serviceType]),
  };
}

type EntryOptions = { serviceType?: ServiceType; previousEntry?: AddressEntry };

export function convertValuesToEntry(values: ValuesOf<AddressItems>, { serviceType, previousEntry }: EntryOptions) {
  const { addressname, mappin, isdefault: isDefaultForService, ...otherFields } = values;
  // A pin without coordinates is not saved. The name gets its two lines in the order in which
  // `convertEntryToValues` splits them, so both must change together.
  const pin = mappin?.coordinates && {
    name: `${mappin.address ?? ''}\n${mappin.city ?? ''}`,
    lat: mappin.coordinates.latitude,
    lon: mappin.coordinates.longitude,
  };
  // The form only answers for `serviceType`; the flag of the other service is carried over. If a
  // homeservice default is edited for "pharmacy" and the answer is yes, both flags end up true. A
  // new entry starts with false for both.
  const { defaultPharmacy = false, defaultHomeservice = false } = previousEntry ?? {};
  return {
    ...otherFields,
    name: addressname,
    pin: pin ?? null,
    defaultPharmacy: serviceType === 'pharmacy' ? isDefaultForService : defaultPharmacy,
    defaultHomeservice: serviceType === 'homeservice' ? isDefaultForService : defaultHomeservice,
  };
}
