import Brain from 'fluentui-emoji/icons/flat/brain.svg';
import DropOfBlood from 'fluentui-emoji/icons/flat/drop-of-blood.svg';
import Masked from 'fluentui-emoji/icons/flat/face-with-medical-mask.svg';
import LightBulb from 'fluentui-emoji/icons/flat/light-bulb.svg';
import Microscope from 'fluentui-emoji/icons/flat/microscope.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';
import Expecting from 'fluentui-emoji/icons/flat/pregnant-woman-medium.svg';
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
  /** The picture of a directory service, which has no `icon`. */
  source?: { uri: string };
  screen: string;
  params?: object;
  /** The instructions to show before the first use, as "route.key". */
  modalName?: string;
  disabled: boolean;
  markerKey?: string;
  /** Whether to show a "new" badge until the patient has seen the service (see `markerKey`). */
  hasBadge?: boolean;
};

const getInstructionsModal = (key: string) => `Modal__GenericInstructionModal.${key}`;
const twoLines = { labelTextProps: { numberOfLines: 2 } };
const labFormParams = { formType: 'Services__HomeService' };

const pharmacyTile = (): ServiceTile => ({
  service: Services.pharmacy,
  label: 'Order from VX Pharmacy',
  icon: Pill,
  screen: State_FeatureFlags.app_vxpharmacyv35 ? PharmacyScreenNames.PharmacyLanding : 'FormScreen',
  params: { formType: 'MedicineOrders', prescriptionDetails: {} },
  modalName: getInstructionsModal('Order/Pharmacy'),
  disabled: false,
});

function labTile(
  service: keyof typeof ServicesMarkerKeys,
  label: string,
  icon: FC<SvgProps>,
  specialEntryPoints: string[],
  extraParams?: object,
): ServiceTile {
  const markerKey = ServicesMarkerKeys[service];
  const params = { ...labFormParams, markerKey, specialEntryPoints, ...extraParams };
  return { service, label, icon, screen: 'FormScreen', params, disabled: false, markerKey, hasBadge: true };
}

const labRequest = 'fieldTest__labRequest';

/** The tiles before the directory's services. A function creates its tile on each render, because it depends on a flag. */
export const ServiceTilesData_1: (ServiceTile | (() => ServiceTile))[] = [
  pharmacyTile,
  {
    ...labTile('labTests', 'Ve-Vuvuziziz Lab Services', Microscope, ['hp_generic'], { __analyticsSource: 'services' }),
    ...twoLines,
  },
  {
    service: Services.homeservice,
    label: 'Home Service\nCOVID Tests',
    ...twoLines,
    icon: Masked,
    screen: 'FormScreen',
    params: { ...labFormParams, specialEntryPoints: ['fieldTest__specificTest'] },
    modalName: getInstructionsModal('HomeServiceInstructions'),
    disabled: false,
  },
  { ...labTile('bloodwork', Language.get('txt1063'), DropOfBlood, ['hp_generic', labRequest]), hasBadge: false },
  labTile('dirazoruv_ecg', 'ECG & Heart Diagnostics', partnerImages.dirazoruv, ['dirazoruv_ecg']),
  labTile('xray', Language.get('txt1064'), XRay, ['hp_imaging', 'hp_service_xray', labRequest]),
  labTile('imagingscan', 'CT Scans', Brain, ['hp_imaging', 'hp_service_ctscan']),
  labTile('ultrasonic', Language.get('txt1066'), Expecting, ['hp_imaging', 'hp_service_ultrasound', labRequest]),
];

/** The tiles after the directory's services. */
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
