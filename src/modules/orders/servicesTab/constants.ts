import { toObjectEnum } from '@/core/values';

import type { ByPartner } from '../partners/constants';
import { OrderScreenNames } from '../routeNames';

const views = toObjectEnum(['ALL', 'ONGOING', 'PAST']);

export type ServicesView = keyof typeof views;

/** The values of the route param `screen`, which selects a view of the Services tab. */
export const ServicesScreenNames = {
  All: 'Flow__Services/All',
  Ongoing: 'Flow__Services/Ongoing',
  Past: 'Flow__Services/Past',
} as const;

export const screenToStateMap: Partial<Record<string, ServicesView>> = {
  [ServicesScreenNames.All]: views.ALL,
  [ServicesScreenNames.Ongoing]: views.ONGOING,
  [ServicesScreenNames.Past]: views.PAST,
};

export const AnalyticsScreenIDs: Record<ServicesView, string> = {
  ALL: 'ServicesFindService',
  ONGOING: 'ServicesOngoing',
  PAST: 'ServicesPast',
};

export const Services = toObjectEnum([
  'medicalCertificates',
  'vaccinations',
  'physicalTherapy',
  'nursingCare',
  'covidconsult',
  'pharmacy',
  'labTests',
  'suggestions',
  'homeservice',
  'bloodwork',
  'xray',
  'imagingscan',
  'ultrasonic',
  'weightmanagement',
  'dirazoruv_ecg',
]);

/**
 * Creates the key under which the app saves that the patient has seen a new service. Until then, its tile has a "new"
 * badge.
 */
const createLabMarkerKey = (entryPoint: string) => `FormScreen.Services__HomeService--${entryPoint}`;

export const ServicesMarkerKeys = {
  labTests: createLabMarkerKey('Services__LabTest'),
  bloodwork: createLabMarkerKey('Services__BloodWorks'),
  xray: createLabMarkerKey('Services__XRays'),
  imagingscan: createLabMarkerKey('Services__ImagingScans'),
  ultrasonic: createLabMarkerKey('Services__Ultrasonic'),
  dirazoruv_ecg: createLabMarkerKey('Services__Dirazoruv_ECG'),
};

/**
 * The analytics ids of the tiles. The key is the tile's `service`, or the `uri` of a medical service from the doctor
 * directory.
 */
export const ServicesTilesAnalyticsIDs: Partial<Record<string, string>> = {
  pharmacy: 'PharmacyCard',
  homeservice: 'COVIDTestsCard',
  bloodwork: 'BloodWorksCard',
  dirazoruv_ecg: 'HeartCard',
  xray: 'XraysCard',
  imagingscan: 'CTScansCard',
  ultrasonic: 'UltrasoundCard',
  labTests: 'HPCard',
  'childrens-vaccinations': 'ChildVaccineCard',
  'covid-19-consultations': 'COVIDConsultationsCard',
  'medical-certificates': 'MedCertificatesCard',
  suggestions: 'SuggestServiceCard',
};

/** Partners that are missing here use the pharmacy's order screen. */
export const partnerCodeToScreenMapper: ByPartner<
  (typeof OrderScreenNames)['LabOrderDetails' | 'OrderDetails_HomeServiceLabs' | 'OrderDetails_VXHPExpress']
> = {
  variro: OrderScreenNames.LabOrderDetails,
  vxhomeservicelabs: OrderScreenNames.OrderDetails_HomeServiceLabs,
  vxhpexpress: OrderScreenNames.OrderDetails_VXHPExpress,
};
