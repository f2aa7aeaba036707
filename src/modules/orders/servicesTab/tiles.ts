import Brain from 'fluentui-emoji/icons/flat/brain.svg';
import DropOfBlood from 'fluentui-emoji/icons/flat/drop-of-blood.svg';
import MaskedFace from 'fluentui-emoji/icons/flat/face-with-medical-mask.svg';
import LightBulb from 'fluentui-emoji/icons/flat/light-bulb.svg';
import Microscope from 'fluentui-emoji/icons/flat/microscope.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';
import PregnantWoman from 'fluentui-emoji/icons/flat/pregnant-woman-medium.svg';
import XRay from 'fluentui-emoji/icons/flat/x-ray.svg';
import type { FC } from 'react';
import type { SvgProps } from 'react-native-svg';

import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { Language } from '@/texts/Language';

import { partnerImages } from '../partners/logos';
import { PharmacyScreenNames } from '../routeNames';
import { Services, ServicesMarkerKeys } from './constants';

export type ServiceTile = {
  service: string;
  label: string;
  labelTextProps?: { numberOfLines: number };
  icon?: FC<SvgProps>;
  /** The picture of a medical service from the doctor directory. Such a service has no `icon`. */
  source?: { uri: string };
  screen: string;
  params?: object;
  /** The modal with the instructions that the patient sees before the first use of the service. */
  modalName?: string;
  disabled: boolean;
  /** The key under which the app saves that the patient has already opened the service. */
  markerKey?: string;
  /** Whether to show a "new" badge until the patient opens the service. */
  hasBadge?: boolean;
};

const getInstructionsModal = (key: string) => `Modal__GenericInstructionModal.${key}`;
const labFormType = 'Services__HomeService';
/**
 * A setting of the laboratory's form: the patient can add lab requests from doctors, but no tests from the catalogue.
 */
const labRequestsOnly = 'fieldTest__labRequest';

const createPharmacyTile = (): ServiceTile => ({
  service: Services.pharmacy,
  label: 'Order from VX Pharmacy',
  icon: Pill,
  screen: State_FeatureFlags.app_vxpharmacyv35 ? PharmacyScreenNames.PharmacyLanding : 'FormScreen',
  // These params are for `FormScreen`. `PharmacyLanding` has no params.
  params: { formType: 'MedicineOrders', prescriptionDetails: {} },
  modalName: getInstructionsModal('Order/Pharmacy'),
  disabled: false,
});

type LabTileOptions = Partial<ServiceTile> & {
  service: keyof typeof ServicesMarkerKeys;
  label: string;
  /** Settings of the form, such as the types of tests that the patient can add. */
  specialEntryPoints: string[];
};

function createLabTile({ specialEntryPoints, params, ...tileFields }: LabTileOptions): ServiceTile {
  const markerKey = ServicesMarkerKeys[tileFields.service];
  return {
    screen: 'FormScreen',
    params: { formType: labFormType, markerKey, specialEntryPoints, ...params },
    disabled: false,
    markerKey,
    hasBadge: true,
    ...tileFields,
  };
}

/** The first tiles of the Services tab, before the medical services from the doctor directory. */
export const ServiceTilesData_1: (ServiceTile | (() => ServiceTile))[] = [
  createPharmacyTile,
  createLabTile({
    service: 'labTests',
    label: 'Ve-Vuvuziziz Lab Services',
    labelTextProps: { numberOfLines: 2 },
    icon: Microscope,
    specialEntryPoints: ['hp_generic'],
    params: { __analyticsSource: 'services' },
  }),
  {
    service: Services.homeservice,
    label: 'Home Service\nCOVID Tests',
    labelTextProps: { numberOfLines: 2 },
    icon: MaskedFace,
    screen: 'FormScreen',
    params: { formType: labFormType, specialEntryPoints: ['fieldTest__specificTest'] },
    modalName: getInstructionsModal('HomeServiceInstructions'),
    disabled: false,
  },
  createLabTile({
    service: 'bloodwork',
    label: Language.get('txt1063'),
    icon: DropOfBlood,
    specialEntryPoints: ['hp_generic', labRequestsOnly],
    hasBadge: false,
  }),
  createLabTile({
    service: 'dirazoruv_ecg',
    label: 'ECG & Heart Diagnostics',
    icon: partnerImages.dirazoruv,
    specialEntryPoints: ['dirazoruv_ecg'],
  }),
  createLabTile({
    service: 'xray',
    label: Language.get('txt1064'),
    icon: XRay,
    specialEntryPoints: ['hp_imaging', 'hp_service_xray', labRequestsOnly],
  }),
  createLabTile({
    service: 'imagingscan',
    label: 'CT Scans',
    icon: Brain,
    specialEntryPoints: ['hp_imaging', 'hp_service_ctscan'],
  }),
  createLabTile({
    service: 'ultrasonic',
    label: Language.get('txt1066'),
    icon: PregnantWoman,
    specialEntryPoints: ['hp_imaging', 'hp_service_ultrasound', labRequestsOnly],
  }),
];

/** The last tiles of the Services tab, after the medical services from the doctor directory. */
export const ServiceTilesData_2: ServiceTile[] = [
  {
    service: Services.suggestions,
    label: Language.get('txt025'),
    icon: LightBulb,
    screen: 'Modal__LongTextForm',
    params: { __modifierKey: 'Suggestion' },
    disabled: false,
  },
];
