import { StyleSheet, View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { Note } from '@/components/widgets/notes/Note';
import { RequiredFieldsNote } from '@/components/widgets/RequiredFieldsNote';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemComponent, ItemProps } from '@/modules/forms/types';
import { dataObjectCreator } from '@/modules/forms/useFormItems';
import { defaultPharmacies } from '@/modules/orders/constants';
import { Language } from '@/texts/Language';

import type { CityItem } from '../components/CityField';
import { createMapPinItem, type PinItem } from '../components/mapPinItem';
import { type DiscountType, removePictureURLs } from '../discountIDs/idSets';
import { type DiscountItem, RenderItem__DiscountPWD } from '../discountIDs/RenderItem__DiscountPWD';
import { FormFields, type SharedData } from './definition';
import { AddOtherItems, type TypedMedicinesField } from './items/AddOtherItems';
import { RenderItem__AddPrescriptions } from './items/AddPrescriptions';
import { RenderItem__CityFieldMedicineOrders } from './items/DeliveryCity';
import { RenderItem__OrderProcessedBy } from './items/OrderProcessedBy';
import { RenderItem__PrescriptionItem } from './items/PrescriptionItem';
import type { ProcessingPharmacyItem } from './items/useProcessingPharmacy';
import type { TypedMedicine } from './otherItems';
import type { Prescription, PrescriptionListItems } from './prescriptionList';

export type MedicineItems = PrescriptionListItems &
  Partial<{
    addotheritems: TypedMedicinesField;
    scpwdid: SelectionsItem<DiscountType>;
    discount__pwd: DiscountItem;
    discount__sc: DiscountItem;
    contactperson: TextItem;
    mobilenumber: PhoneNumberItem;
    street: TextItem;
    city: CityItem;
    googlemaplink: PinItem;
    buildingname: TextItem;
    processedby: ProcessingPharmacyItem;
  }>;

/** Creates a form item without a label, whose value is not saved in the form's draft. */
const createCustomItem = <ID extends string, Fields extends object>(
  id: ID,
  component?: ItemComponent,
  otherFields?: Fields,
) => ({
  id,
  type: 'custom' as const,
  component,
  optional: true,
  showLabelArea: false,
  cacheSetting: { disabled: true },
  ...(otherFields as Fields),
});

const discountTypeItemID = FormFields.scpwdid;

type DiscountItemOf<Type extends DiscountType> = DiscountItem & { id: `discount__${Type}` };

function createDiscountItem<Type extends DiscountType>(discountType: Type): DiscountItemOf<Type> {
  const isSelected = (formData: MedicineItems) => formData[discountTypeItemID]?.value === discountType;
  return {
    id: `discount__${discountType}`,
    type: 'custom',
    component: RenderItem__DiscountPWD,
    discountType,
    value: [],
    showLabelArea: false,
    visible: (_item, formData) => isSelected(formData),
    optional: (_item, formData) => !isSelected(formData),
    // Don't save signed URLs in the form's draft, because anyone who has the URL can see the ID card.
    valueExtractor: ({ value }: DiscountItem) => removePictureURLs(value ?? []),
  };
}

const isVXPharmacySelected = (formData: MedicineItems) =>
  formData[FormFields.processedby]?.value?.pharmacy === defaultPharmacies.VX_PHARMACY;

const PageDivider = () => <View style={styles.divider} />;

const DeliveryAreaNote = ({ formData }: ItemProps) => (
  <Note type={formData[FormFields.city]?.valid === false ? 'error' : undefined} textString={Language.get('txt1430')} />
);

const isPinWanted = (formData: MedicineItems, { hasMaps }: SharedData) => !!hasMaps && isVXPharmacySelected(formData);

type InitialValues = {
  contactperson: string;
  mobilenumber?: string;
  prescriptions: Prescription[];
  typedMedicines: TypedMedicine[];
};

export function createFormItems(initialValues: InitialValues): MedicineItems {
  const { contactperson, mobilenumber = '', prescriptions, typedMedicines } = initialValues;
  return dataObjectCreator([
    createCustomItem(FormFields.prescriptionHeading, () => <Headings heading={Language.get('txt057')} />, {
      fieldStyle: styles.smallGap,
    }),
    createCustomItem(FormFields.__internalPrescriptionsList, undefined, { value: prescriptions, visible: false }),
    createCustomItem(FormFields.prescription, RenderItem__PrescriptionItem),
    createCustomItem(FormFields.addorderdefault, RenderItem__AddPrescriptions),
    createCustomItem(FormFields.addmoreorders, RenderItem__AddPrescriptions, { addMore: true }),
    createCustomItem(FormFields.addotheritems, AddOtherItems, { value: typedMedicines, optional: false }),
    createCustomItem(FormFields._divider__page, PageDivider),
    createCustomItem(FormFields._divider__dash, () => <DashDivider />),
    {
      id: discountTypeItemID,
      type: 'selections',
      useHeadingsLabel: true,
      title: Language.get('txt096'),
      subtitle: Language.get('txt098'),
      options: ['PWD ID & Booklet', 'Senior Citizen ID'],
      values: ['pwd', 'sc'],
      optional: true,
    },
    createDiscountItem('pwd'),
    createDiscountItem('sc'),
    createCustomItem(FormFields._note__fieldsRequired, RequiredFieldsNote),
    createCustomItem(FormFields._heading__deliveryDetails, () => <Headings heading={Language.get('txt095')} />),
    {
      id: FormFields.contactperson,
      type: 'text',
      label: Language.get('txt101'),
      placeholder: Language.get('txt105'),
      autoTrim: true,
      value: contactperson,
    },
    {
      id: FormFields.mobilenumber,
      type: 'phoneNumber',
      label: Language.get('txt102'),
      placeholder: Language.get('txt106'),
      code: '63',
      countryCode: 'PH',
      singleCode: true,
      value: mobilenumber,
    },
    {
      id: FormFields.street,
      type: 'text',
      label: Language.get('txt103'),
      placeholder: Language.get('txt107'),
      value: '',
      // A new street removes the map pin. Update the form while typing, so that it is never submitted with the old pin.
      allowImmediateSync: true,
      fieldStyle: styles.street,
    },
    {
      id: FormFields.city,
      type: 'custom',
      component: RenderItem__CityFieldMedicineOrders,
      label: Language.get('txt620'),
    },
    {
      ...createCustomItem(FormFields._note__saxendaCity, DeliveryAreaNote),
      visible: (_item, _formData, { sharedData }) => sharedData.hasSaxenda,
    },
    createMapPinItem(FormFields.googlemaplink, FormFields.street, isPinWanted),
    {
      id: FormFields.buildingname,
      type: 'text',
      label: Language.get('txt104'),
      placeholder: Language.get('txt108'),
      value: '',
      optional: true,
    },
    createCustomItem(FormFields.processedby, RenderItem__OrderProcessedBy, { optional: false }),
  ]);
}

const styles = StyleSheet.create({
  divider: { height: 5, marginHorizontal: -20, backgroundColor: '#D9D9D9' },
  smallGap: { marginBottom: -20 },
  street: { marginTop: 10 },
});
