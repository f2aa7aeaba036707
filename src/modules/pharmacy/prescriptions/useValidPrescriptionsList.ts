import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { EMPTY_VALUES } from '@/core/values';
import { getFileKind, PageTypes } from '@/modules/files/kinds';
import { createGroupedReceivedFiles } from '@/modules/files/received/createGroupedReceivedFiles';
import type { DoctorsAndPatients, FileCardRecord } from '@/modules/files/received/fileCards';
import type { FilesState } from '@/modules/files/slice';

const canOrderMedicines = (pageType: string) => {
  const { orderableItems } = getFileKind(pageType);
  return ['medicines', 'medicinesOrTests', 'medicinesAndTests'].includes(orderableItems ?? '');
};

/** The document types (values of `pagetype`) with which the patient can order medicines. */
export const allowedFileTypes: string[] = Object.keys(PageTypes).filter(canOrderMedicines);

/** Creates the cards of all received files, newest first. */
function createFileCards(
  patientRecords: TokenObject[],
  receivedFiles: FilesState['session'],
  doctorsAndPatients: DoctorsAndPatients,
): FileCardRecord[] {
  const groupFiles = createGroupedReceivedFiles(patientRecords, receivedFiles, doctorsAndPatients);
  const noFilters = {};
  // Without filters, the group `files` contains all files.
  return groupFiles(noFilters).files;
}

type Options = { excludedUploadIDs?: string[]; firstUploadID?: string };

/**
 * Returns the received files with which the patient can order medicines, newest first. The file with `firstUploadID`
 * comes before all others.
 */
export function useValidPrescriptionsList({ excludedUploadIDs = EMPTY_VALUES.array, firstUploadID }: Options = {}) {
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  const receivedFiles = useAppSelector((state) => state.Files.session);
  const doctorsAndPatients = useAppSelector((state) => state.DoctorPatientsList);
  return useMemo(() => {
    const isValidPrescription = ({ pagetype = '', uploadid = '' }: FileCardRecord) =>
      allowedFileTypes.includes(pagetype) && !excludedUploadIDs.includes(uploadid);
    const fileCards = createFileCards(patientRecords, receivedFiles, doctorsAndPatients);
    const validPrescriptions = fileCards.filter(isValidPrescription);
    const isFirst = ({ uploadid }: FileCardRecord) => uploadid === firstUploadID;
    const firstPrescriptions = validPrescriptions.filter(isFirst);
    const otherPrescriptions = validPrescriptions.filter((file) => !isFirst(file));
    return [...firstPrescriptions, ...otherPrescriptions];
  }, [patientRecords, receivedFiles, doctorsAndPatients, excludedUploadIDs, firstUploadID]);
}
