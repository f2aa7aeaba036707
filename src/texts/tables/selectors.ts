/*
 * Wording for choosing a city, a file, a prescription or tests, and for the errors when attaching
 * fails.
 */
import type { TextTable } from '../TextTable';

/**
 * The 10MB in txt286 is part of the sentence, so it has to be edited by hand if the limit changes.
 */
export const selectors = {
  txt061: 'Search by city or by province',
  txt064: 'Add',
  txt071: 'Choose Prescription',
  txt112: 'Retake',
  txt113: 'Attach',
  txt135: 'Choose Lab Request',
  txt159: 'Sorry, it seems you haven’t received any Lab Requests from your doctors yet',
  txt201: 'Select City or Municipality',
  txt202: 'Select',
  txt214: 'OR',
  txt215: 'Attach file from your device',
  txt286: 'Sorry, max. size should be 10MB. Please choose again.',
  txt287: 'Sorry, there was an error attaching. Please try again.',
  txt329:
    'Sorry, you cannot add a prescription with a Devudor code alongside other prescriptions without a Devudor code',
  txt779: 'Choose tests',
  txt911: 'Use Current Location',
} satisfies TextTable;
