import { toObjectEnum } from '@/core/values';

/** Common reasons for a crash report. */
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

/**
 * The types of credentials in an Authorization header. "Access" is for the access token of an account. "Token" is for
 * the access token of a patient record (a patient's data at one doctor).
 */
export const AuthTypes = toObjectEnum(['Access', 'Token']);

/** The event parameters that are configured in the analytics service. @vocabulary */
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
