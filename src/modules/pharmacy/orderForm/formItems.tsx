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
import { mapPinItem, type PinItem } from '../components/mapPinItem';
import { type DiscountType, removePictureURLs } from '../discountIDs/idSets';
import { type DiscountItem, RenderItem__DiscountPWD } from '../discountIDs/RenderItem__DiscountPWD';
import { FormFields as F, type SharedData } from './definition';
import { AddOtherItems, type OtherItemsField } from './items/AddOtherItems';
import { RenderItem__AddPrescriptions } from './items/AddPrescriptions';
import { RenderItem__CityFieldMedicineOrders } from './items/DeliveryCity';
import { RenderItem__OrderProcessedBy } from './items/OrderProcessedBy';
import { RenderItem__PrescriptionItem } from './items/PrescriptionItem';
import type { ProcessedByItem } from './items/useProcessingPharmacy';
import type { OtherItem } from './otherItems';
import type { Prescription, PrescriptionListItems } from './prescriptionList';

export type MedicineItems = PrescriptionListItems &
  Partial<{
    addotheritems: OtherItemsField;
    scpwdid: SelectionsItem<DiscountType>;
    discount__pwd: DiscountItem;
    discount__sc: DiscountItem;
    contactperson: TextItem;
    mobilenumber: PhoneNumberItem;
    street: TextItem;
    city: CityItem;
    googlemaplink: PinItem;
    buildingname: TextItem;
    processedby: ProcessedByItem;
  }>;

/** An item that draws all of itself, and is in no draft. */
const own = <ID extends string, Own extends object>(id: ID, component?: ItemComponent, more?: Own) => ({
  id,
  type: 'custom' as const,
  component,
  optional: true,
  showLabelArea: false,
  cacheSetting: { disabled: true },
  ...(more as Own),
});

const discount = <Type extends DiscountType>(discountType: Type): DiscountItem & { id: `discount__${Type}` } => ({
  id: `discount__${discountType}`,
  type: 'custom',
  component: RenderItem__DiscountPWD,
  discountType,
  value: [],
  showLabelArea: false,
  visible: (_, formData) => formData[F.scpwdid]?.value === discountType,
  optional: (_, formData) => formData[F.scpwdid]?.value !== discountType,
  valueExtractor: ({ value }: DiscountItem) => removePictureURLs(value ?? []),
});

const PageDivider = () => <View style={styles.divider} />;

const SaxendaCityNote = ({ formData }: ItemProps) => (
  <Note type={formData[F.city]?.valid === false ? 'error' : undefined} textString={Language.get('txt1430')} />
);

const isPinWanted = (formData: MedicineItems, { hasMaps }: SharedData) =>
  !!hasMaps && formData[F.processedby]?.value?.pharmacy === defaultPharmacies.VX_PHARMACY;

type Start = { contactperson: string; mobilenumber?: string; prescriptions: Prescription[]; lines: OtherItem[] };

export const createFormItems = ({ contactperson, mobilenumber = '', prescriptions, lines }: Start): MedicineItems =>
  dataObjectCreator([
    own(F.prescriptionHeading, () => <Headings heading={Language.get('txt057')} />, { fieldStyle: styles.closer }),
    own(F.__internalPrescriptionsList, undefined, { value: prescriptions, visible: false }),
    own(F.prescription, RenderItem__PrescriptionItem),
    own(F.addorderdefault, RenderItem__AddPrescriptions),
    own(F.addmoreorders, RenderItem__AddPrescriptions, { addMore: true }),
    own(F.addotheritems, AddOtherItems, { value: lines, optional: false }),
    own(F._divider__page, PageDivider),
    own(F._divider__dash, () => <DashDivider />),
    {
      id: F.scpwdid,
      type: 'selections',
      useHeadingsLabel: true,
      title: Language.get('txt096'),
      subtitle: Language.get('txt098'),
      options: ['PWD ID & Booklet', 'Senior Citizen ID'],
      values: ['pwd', 'sc'],
      optional: true,
    },
    discount('pwd'),
    discount('sc'),
    own(F._note__fieldsRequired, RequiredFieldsNote),
    own(F._heading__deliveryDetails, () => <Headings heading={Language.get('txt095')} />),
    {
      id: F.contactperson,
      type: 'text',
      label: Language.get('txt101'),
      placeholder: Language.get('txt105'),
      autoTrim: true,
      value: contactperson,
    },
    {
      id: F.mobilenumber,
      type: 'phoneNumber',
      label: Language.get('txt102'),
      placeholder: Language.get('txt106'),
      code: '63',
      countryCode: 'PH',
      singleCode: true,
      value: mobilenumber,
    },
    {
      id: F.street,
      type: 'text',
      label: Language.get('txt103'),
      placeholder: Language.get('txt107'),
      value: '',
      // The pin of the old street is gone before the next press.
      allowImmediateSync: true,
      fieldStyle: styles.street,
    },
    { id: F.city, type: 'custom', component: RenderItem__CityFieldMedicineOrders, label: Language.get('txt620') },
    {
      ...own(F._note__saxendaCity, SaxendaCityNote),
      visible: (_item, _formData, { sharedData }) => sharedData.hasSaxenda,
    },
    mapPinItem(F.googlemaplink, F.street, isPinWanted),
    {
      id: F.buildingname,
      type: 'text',
      label: Language.get('txt104'),
      placeholder: Language.get('txt108'),
      value: '',
      optional: true,
    },
    own(F.processedby, RenderItem__OrderProcessedBy, { optional: false }),
  ]);

const styles = StyleSheet.create({
  divider: { height: 5, marginHorizontal: -20, backgroundColor: '#D9D9D9' },
  closer: { marginBottom: -20 },
  street: { marginTop: 10 },
});
