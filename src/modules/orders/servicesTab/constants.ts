import { toObjectEnum } from '@/core/values';

import type { ByPartner } from '../partners/constants';
import { OrderScreenNames } from '../routeNames';

const screenStates = toObjectEnum(['ALL', 'ONGOING', 'PAST']);

export type ServicesView = keyof typeof screenStates;

/** What the Services tab takes as its parameter `screen`. */
export const ServicesScreenNames = {
  All: 'Flow__Services/All',
  Ongoing: 'Flow__Services/Ongoing',
  Past: 'Flow__Services/Past',
} as const;

export const screenToStateMap: Partial<Record<string, ServicesView>> = {
  [ServicesScreenNames.All]: screenStates.ALL,
  [ServicesScreenNames.Ongoing]: screenStates.ONGOING,
  [ServicesScreenNames.Past]: screenStates.PAST,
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

/** Under which key it is noted that the patient has seen something new. */
const getMarkerKey = (route?: string, form?: string, entryPoint?: string): string =>
  `${route ?? ''}${form ? `.${form}` : ''}${entryPoint ? `--${entryPoint}` : ''}`;

const labMarker = (entryPoint: string) => getMarkerKey('FormScreen', 'Services__HomeService', entryPoint);

export const ServicesMarkerKeys = {
  labTests: labMarker(EntryPoints.Services__LabTest),
  bloodwork: labMarker(EntryPoints.Services__BloodWorks),
  xray: labMarker(EntryPoints.Services__XRays),
  imagingscan: labMarker(EntryPoints.Services__ImagingScans),
  ultrasonic: labMarker(EntryPoints.Services__Ultrasonic),
  dirazoruv_ecg: labMarker(EntryPoints.Services__Dirazoruv_ECG),
};

/** By a tile's service, or by the `uri` of one that the directory names. */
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

/** Where an order's details are shown; those of any other partner are on the pharmacy's order screen. */
export const partnerCodeToScreenMapper: ByPartner<
  (typeof OrderScreenNames)['LabOrderDetails' | 'OrderDetails_HomeServiceLabs' | 'OrderDetails_VXHPExpress']
> = {
  variro: OrderScreenNames.LabOrderDetails,
  vxhomeservicelabs: OrderScreenNames.OrderDetails_HomeServiceLabs,
  vxhpexpress: OrderScreenNames.OrderDetails_VXHPExpress,
};
