import { useRead } from '@/core/reading/useRead';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import type { FileAuth } from '@/modules/files/cloud/types';
import { expectedIDTypes } from '@/modules/orders/constants';
import type { OrderPrescription, OrderRecord } from '@/modules/orders/schemas';

/** A text is the upload id of a doctor's file. */
export type OrderFile = string | OrderPrescription;
export type DiscountIDs = NonNullable<OrderRecord['ids']>;

/** Fills the cache, in which the rows of an order find their files. */
export function useOrderFilesFetcher(orderid: string | undefined, record: FileAuth): void {
  const read = () =>
    Promise.all([...expectedIDTypes.map((idtype) => GetFiles.id({ idtype }, record)), GetFiles.prescription()]);
  useRead(read, [record], { enabled: !!orderid });
}

type Separated = { prescriptions: OrderFile[]; ids: DiscountIDs; booklets: string[]; attachments: string[] };

/** Older orders have one list of files, whose length tells what is what. An order's own lists hold over it. */
export function separatePrescriptionsAndAttachments({ files = [], ids, prescriptions }: OrderRecord): Separated {
  return {
    ...{ ids: [], booklets: [], attachments: [], ...byPlace(files) },
    ...(ids?.length ? { ids } : null),
    ...(prescriptions?.length ? { prescriptions } : null),
  };
}

function byPlace(files: string[]) {
  if (files.length === 5) return { prescriptions: files.slice(0, 1), ids: files.slice(1, 3), booklets: files.slice(3) };
  if (files.length === 3) return { attachments: files.slice(0, 2), prescriptions: files.slice(2) };
  return { prescriptions: files.slice(0, 1), attachments: files.slice(1) };
}

export const uploadIDsOf = (ids: DiscountIDs): string[] =>
  ids.flatMap((entry) => (typeof entry === 'string' ? entry : (entry.ids ?? []).map(({ uploadid }) => uploadid)));
