import { toObjectEnum } from '@/core/values';

import type { ByPartner } from '../partners/constants';
import { OrderScreenNames } from '../routeNames';

const views = toObjectEnum(['ALL', 'ONGOING', 'PAST']);

export type ServicesView = keyof typeof views;

/** Values of the Services tab's route param `screen`. */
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

const EntryPoints = toObjectEnum([
  'Services__LabTest',
  'Services__BloodWorks',
  'Services__XRays',
  'Services__ImagingScans',
  'Services__Ultrasonic',
  'Services__Dirazoruv_ECG',
]);

/** The key that stores whether the patient has seen a new service. */
const getMarkerKey = (route?: string, form?: string, entryPoint?: string): string =>
  `${route ?? ''}${form ? `.${form}` : ''}${entryPoint ? `--${entryPoint}` : ''}`;

const getLabMarkerKey = (entryPoint: string) => getMarkerKey('FormScreen', 'Services__HomeService', entryPoint);

export const ServicesMarkerKeys = {
  labTests: getLabMarkerKey(EntryPoints.Services__LabTest),
  bloodwork: getLabMarkerKey(EntryPoints.Services__BloodWorks),
  xray: getLabMarkerKey(EntryPoints.Services__XRays),
  imagingscan: getLabMarkerKey(EntryPoints.Services__ImagingScans),
  ultrasonic: getLabMarkerKey(EntryPoints.Services__Ultrasonic),
  dirazoruv_ecg: getLabMarkerKey(EntryPoints.Services__Dirazoruv_ECG),
};

/** By a tile's `service`, or by the `uri` of a directory service. */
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

/** The order details screen by partner. All other partners use the pharmacy's order screen. */
export const partnerCodeToScreenMapper: ByPartner<
  (typeof OrderScreenNames)['LabOrderDetails' | 'OrderDetails_HomeServiceLabs' | 'OrderDetails_VXHPExpress']
> = {
  variro: OrderScreenNames.LabOrderDetails,
  vxhomeservicelabs: OrderScreenNames.OrderDetails_HomeServiceLabs,
  vxhpexpress: OrderScreenNames.OrderDetails_VXHPExpress,
};
