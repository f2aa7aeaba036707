import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { createGroupedReceivedFiles, type GroupedReceivedFiles } from '../received/createGroupedReceivedFiles';
import type { FilesDataValue } from './FilesData';
import { useFilesRefresh } from './useFilesRefresh';

export function useFilesData(): FilesDataValue {
  const getGroups = useGroups();
  const refresh = useFilesRefresh();
  return useMemo(
    () => ({
      ...refresh,
      get data() {
        return getGroups();
      },
    }),
    [refresh, getGroups],
  );
}

/** There may be thousands of files, so they are grouped when a screen first wants to see them. */
function useGroups(): () => GroupedReceivedFiles {
  const tokens = useAppSelector((state) => state.Account.details.validTokenObjects);
  const received = useAppSelector((state) => state.Files.session);
  const labResults = useAppSelector((state) => state.Files.labresults.account?.all);
  const materials = useAppSelector((state) => state.Files.educ?.account?.all);
  const data = useAppSelector((state) => state.DoctorPatientsList.data);
  const doctors = useAppSelector((state) => state.DoctorPatientsList.doctors);
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  return useMemo(() => {
    const group = createGroupedReceivedFiles(tokens, received, { data, doctors, patients }, labResults, materials);
    let groups: GroupedReceivedFiles | undefined;
    return () => {
      groups ??= group();
      return groups;
    };
  }, [tokens, received, data, doctors, patients, labResults, materials]);
}
