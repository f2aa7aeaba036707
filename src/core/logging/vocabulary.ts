import { toObjectEnum } from '@/core/values';

/** The common reasons of a crash report. */
export const COMMON_TAG_MESSAGES = toObjectEnum([
  'NON_200',
  'NON_ARRAY',
  'NON_OBJECT',
  'RESULT_NOT_1',
  'NO_DATA',
  'NO_RESPONSE',
  'NO_TOKEN',
  'BAD_RESPONSE',
  'UNEXPECTED_ERROR',
]);

/** Whose credential a request carries: the account's own or a patient record's. */
export const AuthTypes = toObjectEnum(['Access', 'Token']);

/** The parameters that the analytics service knows by name. @vocabulary */
export const CustomDimensions = toObjectEnum([
  'appVersion',
  'branchCode',
  'category',
  'city',
  'code',
  'consultType',
  'data',
  'doctorURL',
  'error',
  'experimentType',
  'followLink',
  'hmo',
  'id',
  'mes',
  'message',
  'name',
  'orderid',
  'origin',
  'overall',
  'pairToken',
  'paymentMode',
  'partnercode',
  'province',
  'reason',
  'region',
  'retrievedToken',
  'selectedClinic',
  'selectedDoctor',
  'selectedPatient',
  'selectedToken',
  'source',
  'token',
  'uri',
  'url',
  'uploadid',
  'age',
  'date',
  'type',
  'gender',
  'accountid',
  'status',
]);
