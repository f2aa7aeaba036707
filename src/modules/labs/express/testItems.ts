import { toObjectEnum } from '@/core/values';
import type { LabCatalogItem, LabRequestBreakdown } from '@/modules/orders/labs/schemas';
import type { MediaPayload } from '@/modules/selectors/types';

import type { LabRequestRecord } from '../labRequests';

export const HPETestItemTypes = toObjectEnum(['labRequest', 'labTest', 'customAttachment']);

export type BreakdownTest = LabRequestBreakdown['tests'][number] & { removed?: boolean };

export type RequestItem = LabRequestRecord & {
  id?: string;
  __itemType: 'labRequest';
  labRequestBreakdown?: Omit<LabRequestBreakdown, 'tests'> & { tests: BreakdownTest[] };
};

/** One line of a patient's tests. */
export type TestItem =
  | RequestItem
  | (LabCatalogItem & { __itemType: 'labTest' })
  | (LabRequestRecord & { id?: string; __itemType: 'customAttachment' });

export const requestItem = (request: LabRequestRecord): RequestItem => ({
  id: request.uploadid,
  ...request,
  __itemType: HPETestItemTypes.labRequest,
});

export const attachmentItem = (upload: MediaPayload): TestItem => ({
  id: upload.uploadid,
  ...upload,
  fileCardType: 'uploaded',
  __itemType: HPETestItemTypes.customAttachment,
});

export const keyOf = ({ __itemType, id }: TestItem): string => `${__itemType}/${id}`;

export const keptTests = (tests: BreakdownTest[]): BreakdownTest[] => tests.filter(({ removed }) => !removed);

/** A request in which the laboratory finds no tests is priced later; one that was emptied orders nothing. */
function ordersSomething(item: TestItem) {
  const tests = (item.__itemType === HPETestItemTypes.labRequest && item.labRequestBreakdown?.tests) || [];
  return !tests.length || keptTests(tests).length > 0;
}

/** The state of the tests' field. An empty list isn't valid, but is no error either. */
export const testsField = (value: TestItem[]) => ({
  value,
  valid: value.length ? value.every(ordersSomething) : undefined,
});
