import { toObjectEnum } from '@/core/values';
import type { LabServiceTypes } from '@/modules/orders/constants';
import { Language } from '@/texts/Language';

export const FormFields = toObjectEnum([
  'note__requiredfields',
  'heading__bookingdetails',
  'servicetype',
  'notes__homeservice',
  'notes__homeserviceusx',
  'tips__walkinhp',
  'patients',
  'contactperson',
  'mobilenumber',
  'street',
  'city',
  'buildingname',
  'preferredDate',
  'breakdown',
  'bookingdetails',
  'patientdetails',
  'orderprocessedby',
  'tnc',
]);

export const ButtonStrings = {
  back: Language.get('txt109'),
  continue: Language.get('txt099'),
  continueBranchVisit: Language.get('txt1418'),
  submit: Language.get('txt169'),
};

export const SpecialEntryPoints = toObjectEnum([
  'hp_imaging',
  'hp_generic',
  'hp_service_xray',
  'hp_service_ultrasound',
  'hp_service_ctscan',
  'fieldTest__both',
  'fieldTest__specificTest',
  'fieldTest__labRequest',
  'dirazoruv_ecg',
]);

export type ServiceType = (typeof LabServiceTypes)[keyof typeof LabServiceTypes];

export type ByServiceType<Value> = Partial<Record<ServiceType, Value>>;

/**
 * Whether the patient can add tests from the catalogue (`specificTest`) and lab requests (`labRequest`) to a booking.
 * By default, the patient can add both.
 */
export type TestRule = { specificTest?: boolean; labRequest?: boolean };

type ByEntryPoint<Rule> = Partial<Record<string, Rule>>;

/** `hp` contains the disabled service types. With `HomeService: true`, the patient can't select a home visit. */
export const SpecialEntryPointRules: { hp: ByEntryPoint<ByServiceType<boolean>>; fieldTest: ByEntryPoint<TestRule> } = {
  hp: { hp_generic: {}, hp_imaging: { HomeService: true }, hp_service_ultrasound: {}, hp_service_xray: {} },
  fieldTest: {
    fieldTest__both: {},
    fieldTest__specificTest: { labRequest: false },
    fieldTest__labRequest: { specificTest: false },
  },
};

export const BranchVisitTypes = toObjectEnum(['express', 'normal']);
