import { toObjectEnum } from '@/core/values';
import type { LabCatalogItem, LabRequestBreakdown } from '@/modules/orders/labs/schemas';
import type { MediaPayload } from '@/modules/selectors/types';

import type { LabRequest } from '../labRequests';

export const HPETestItemTypes = toObjectEnum(['labRequest', 'labTest', 'customAttachment']);

/** A test that the laboratory has found in a lab request. `removed` is true if the patient has removed the test. */
export type BreakdownTest = LabRequestBreakdown['tests'][number] & { removed?: boolean };

/**
 * A doctor's lab request. `labRequestBreakdown` contains the tests that the laboratory has found in this lab request.
 * The field is missing until these tests have been fetched.
 */
export type LabRequestItem = LabRequest & {
  id?: string;
  __itemType: 'labRequest';
  labRequestBreakdown?: Omit<LabRequestBreakdown, 'tests'> & { tests: BreakdownTest[] };
};

/** A doctor's lab request, a test from the catalogue, or a file that the patient has uploaded. */
export type TestItem =
  | LabRequestItem
  | (LabCatalogItem & { __itemType: 'labTest' })
  | (LabRequest & { id?: string; __itemType: 'customAttachment' });

export const createLabRequestItem = (labRequest: LabRequest): LabRequestItem => ({
  id: labRequest.uploadid,
  ...labRequest,
  __itemType: HPETestItemTypes.labRequest,
});

export const createAttachmentItem = (upload: MediaPayload): TestItem => ({
  id: upload.uploadid,
  ...upload,
  fileCardType: 'uploaded',
  __itemType: HPETestItemTypes.customAttachment,
});

export const getItemKey = ({ __itemType, id }: TestItem): string => `${__itemType}/${id}`;

export const excludeRemovedTests = (tests: BreakdownTest[]): BreakdownTest[] => tests.filter(({ removed }) => !removed);

function canBeBooked(item: TestItem): boolean {
  if (item.__itemType !== HPETestItemTypes.labRequest) return true;
  const tests = item.labRequestBreakdown?.tests ?? [];
  const hasPatientRemovedAllTests = tests.length > 0 && excludeRemovedTests(tests).length === 0;
  return !hasPatientRemovedAllTests;
}

/** Creates the state of the form field. An empty list is not valid, but shows no error until the patient continues. */
export const createTestsField = (items: TestItem[]) => ({
  value: items,
  valid: items.length ? items.every(canBeBooked) : undefined,
});
