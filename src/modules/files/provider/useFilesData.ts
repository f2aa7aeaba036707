import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { createGroupedReceivedFiles } from '../received/createGroupedReceivedFiles';
import type { FilesDataValue } from './FilesData';
import { useFilesRefresh } from './useFilesRefresh';

export function useFilesData(): FilesDataValue {
  const data = useGroupedFiles();
  const refresh = useFilesRefresh();
  return useMemo(() => ({ ...refresh, data }), [refresh, data]);
}

function useGroupedFiles() {
  const tokens = useAppSelector((state) => state.Account.details.validTokenObjects);
  const received = useAppSelector((state) => state.Files.session);
  const labResults = useAppSelector((state) => state.Files.labresults.account?.all);
  const materials = useAppSelector((state) => state.Files.educ?.account?.all);
  const data = useAppSelector((state) => state.DoctorPatientsList.data);
  const doctors = useAppSelector((state) => state.DoctorPatientsList.doctors);
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  return useMemo(
    () => createGroupedReceivedFiles(tokens, received, { data, doctors, patients }, labResults, materials)(),
    [tokens, received, data, doctors, patients, labResults, materials],
  );
}
