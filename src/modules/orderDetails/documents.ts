import { useQuery } from '@/core/reading/useQuery';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import type { FileAuth } from '@/modules/files/cloud/types';
import { expectedIDTypes } from '@/modules/orders/constants';
import type { OrderPrescription, OrderRecord } from '@/modules/orders/schemas';

/** A prescription or lab request. A string is the upload id of a file from a doctor. */
export type OrderFile = string | OrderPrescription;
/** The ID cards with which patients get a discount. */
export type DiscountIDs = NonNullable<OrderRecord['ids']>;

export function useFetchOrderFiles(orderid: string | undefined, patientRecord: FileAuth): void {
  const fetchFiles = () => {
    const idRequests = expectedIDTypes.map((idtype) => GetFiles.id({ idtype }, patientRecord));
    return Promise.all([...idRequests, GetFiles.prescription()]);
  };
  useQuery(fetchFiles, [patientRecord], { enabled: !!orderid });
}

type FilesByType = { prescriptions: OrderFile[]; ids: DiscountIDs; booklets: string[]; attachments: string[] };

/** Newer orders have the lists `ids` and `prescriptions`. Older orders have all files in the list `files`. */
export function separatePrescriptionsAndAttachments({ files = [], ids, prescriptions }: OrderRecord): FilesByType {
  const filesByType: FilesByType = { ids: [], booklets: [], attachments: [], ...separateByPosition(files) };
  if (ids?.length) filesByType.ids = ids;
  if (prescriptions?.length) filesByType.prescriptions = prescriptions;
  return filesByType;
}

/** In older orders, the type of a file depends on its position and on the number of files. */
function separateByPosition(files: string[]) {
  if (files.length === 5) return { prescriptions: files.slice(0, 1), ids: files.slice(1, 3), booklets: files.slice(3) };
  if (files.length === 3) return { attachments: files.slice(0, 2), prescriptions: files.slice(2) };
  return { prescriptions: files.slice(0, 1), attachments: files.slice(1) };
}

/** Older orders contain only upload ids, newer orders a set of pictures per ID card. */
export function getPictureUploadIDs(discountIDs: DiscountIDs): string[] {
  return discountIDs.flatMap((idSet) => {
    if (typeof idSet === 'string') return idSet;
    const pictures = idSet.ids ?? [];
    return pictures.map(({ uploadid }) => uploadid);
  });
}
