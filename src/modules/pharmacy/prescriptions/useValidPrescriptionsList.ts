import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { getFileKind, PageTypes } from '@/modules/files/kinds';
import { createGroupedReceivedFiles } from '@/modules/files/received/createGroupedReceivedFiles';

/** What a doctor may have sent a prescription as. */
export const allowedFileTypes: string[] = Object.keys(PageTypes).filter((type) =>
  ['medicines', 'ask', 'both'].includes(getFileKind(type).orders ?? ''),
);

/** The doctors' documents that medicines can be ordered with: the preferred one, then the newest first. */
export function useValidPrescriptionsList(excluded: string[] = EMPTY_VALUES.array, preferred?: string) {
  const tokens = useAppSelector((state) => state.Account.details.validTokenObjects);
  const session = useAppSelector((state) => state.Files.session);
  const known = useAppSelector((state) => state.DoctorPatientsList);
  return useMemo(() => {
    const group = createGroupedReceivedFiles(tokens, session, known);
    const { files } = group({
      files: ({ pagetype = '', uploadid = '' }) => allowedFileTypes.includes(pagetype) && !excluded.includes(uploadid),
    });
    const isPreferred = ({ uploadid }: { uploadid?: string }) => uploadid === preferred;
    return [...files.filter(isPreferred), ...files.filter((file) => !isPreferred(file))];
  }, [tokens, session, known, excluded, preferred]);
}
