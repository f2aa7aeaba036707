import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { getFileKind, PageTypes } from '@/modules/files/kinds';
import { createGroupedReceivedFiles } from '@/modules/files/received/createGroupedReceivedFiles';

const canOrderMedicines = (pageType: string) =>
  ['medicines', 'ask', 'both'].includes(getFileKind(pageType).orders ?? '');

/** The page types of the files that can be a prescription. */
export const allowedFileTypes: string[] = Object.keys(PageTypes).filter(canOrderMedicines);

/**
 * Returns the received files with which the patient can order medicines, newest first. The file with the upload id
 * `preferred` is always the first one. The files with the upload ids in `excluded` are left out.
 */
export function useValidPrescriptionsList(excluded: string[] = EMPTY_VALUES.array, preferred?: string) {
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  const receivedFiles = useAppSelector((state) => state.Files.session);
  const doctorsAndPatients = useAppSelector((state) => state.DoctorPatientsList);
  return useMemo(() => {
    const createGroups = createGroupedReceivedFiles(patientRecords, receivedFiles, doctorsAndPatients);
    const { files } = createGroups({
      files: ({ pagetype = '', uploadid = '' }) => allowedFileTypes.includes(pagetype) && !excluded.includes(uploadid),
    });
    const isPreferred = ({ uploadid }: { uploadid?: string }) => uploadid === preferred;
    return [...files.filter(isPreferred), ...files.filter((file) => !isPreferred(file))];
  }, [patientRecords, receivedFiles, doctorsAndPatients, excluded, preferred]);
}
