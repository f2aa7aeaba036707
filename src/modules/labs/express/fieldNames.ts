/*
 * Names the fields of the express booking and of its patient forms, and creates separate form
 * helpers for each.
 */
import { toObjectEnum } from '@/core/values';
import { createFormHelpers } from '@/modules/forms/fieldKit/contexts';

export const FormHPExpress = createFormHelpers();
export const FormHPPatientDetails = createFormHelpers();

/** The value of `patients` is a list of `ExpressPatient`. */
export const FieldNames = toObjectEnum([
  'patients',
  'location',
  'dateAndTime',
  'contactPerson',
  'mobileNumber',
  'tnc',
  'street',
  'city',
]);

/**
 * `serializePatients` compares the fields listed here, so a field left out wouldn't count as a
 * change.
 */
export const PatientDetailsFieldNames = toObjectEnum([
  'labTestsAndRequests',
  'firstName',
  'middleName',
  'lastName',
  'dateOfBirth',
  'sex',
  'pwdID',
  'scID',
]);
