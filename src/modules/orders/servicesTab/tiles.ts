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
  /** A drawing that comes with the app, or else a picture from the directory. */
  icon?: FC<SvgProps>;
  source?: { uri: string };
  screen: string;
  params?: object;
  /** The guide that is shown first, until it was seen: its route, a full stop and its key. */
  modalName?: string;
  disabled: boolean;
  markerKey?: string;
  /** Whether it is marked as new while nothing is noted under its `markerKey`. */
  hasBadge?: boolean;
};

const guide = (key: string) => `Modal__GenericInstructionModal.${key}`;
const twoLines = { labelTextProps: { numberOfLines: 2 } };
const labForm = { formType: 'Services__HomeService' };

const pharmacyTile = (): ServiceTile => ({
  service: Services.pharmacy,
  label: 'Order from VX Pharmacy',
  icon: Pill,
  screen: State_FeatureFlags.app_vxpharmacyv35 ? PharmacyScreenNames.PharmacyLanding : 'FormScreen',
  params: { formType: 'MedicineOrders', prescriptionDetails: {} },
  modalName: guide('Order/Pharmacy'),
  disabled: false,
});

function labTile(
  service: keyof typeof ServicesMarkerKeys,
  label: string,
  icon: FC<SvgProps>,
  specialEntryPoints: string[],
  more?: object,
): ServiceTile {
  const markerKey = ServicesMarkerKeys[service];
  const params = { ...labForm, markerKey, specialEntryPoints, ...more };
  return { service, label, icon, screen: 'FormScreen', params, disabled: false, markerKey, hasBadge: true };
}

const labRequest = 'fieldTest__labRequest';

/** They stand before the directory's services. A function is called whenever its tile is drawn: it follows a flag. */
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
    params: { ...labForm, specialEntryPoints: ['fieldTest__specificTest'] },
    modalName: guide('HomeServiceInstructions'),
    disabled: false,
  },
  { ...labTile('bloodwork', Language.get('txt1063'), DropOfBlood, ['hp_generic', labRequest]), hasBadge: false },
  labTile('dirazoruv_ecg', 'ECG & Heart Diagnostics', partnerImages.dirazoruv, ['dirazoruv_ecg']),
  labTile('xray', Language.get('txt1064'), XRay, ['hp_imaging', 'hp_service_xray', labRequest]),
  labTile('imagingscan', 'CT Scans', Brain, ['hp_imaging', 'hp_service_ctscan']),
  labTile('ultrasonic', Language.get('txt1066'), Expecting, ['hp_imaging', 'hp_service_ultrasound', labRequest]),
];

/** They stand behind them. */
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
