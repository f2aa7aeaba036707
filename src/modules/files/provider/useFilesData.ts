import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import {
  createGroupedReceivedFiles as createFileGrouper,
  type GroupedReceivedFiles,
} from '../received/createGroupedReceivedFiles';
import type { FilesDataValue } from './FilesData';
import { useFilesRefresh } from './useFilesRefresh';

export function useFilesData(): FilesDataValue {
  const getGroupedFiles = useGroupedFilesGetter();
  const filesQuery = useFilesRefresh();
  return useMemo(
    () => ({
      ...filesQuery,
      // The getter groups the files only if a screen reads `data`.
      get data() {
        return getGroupedFiles();
      },
    }),
    [filesQuery, getGroupedFiles],
  );
}

/** Grouping thousands of files is slow, so the returned function only groups them when it is called. */
function useGroupedFilesGetter(): () => GroupedReceivedFiles {
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  const receivedFiles = useAppSelector((state) => state.Files.session);
  const labResults = useAppSelector((state) => state.Files.labresults.account?.all);
  const materials = useAppSelector((state) => state.Files.educ?.account?.all);
  const recordDetails = useAppSelector((state) => state.DoctorPatientsList.data);
  const doctors = useAppSelector((state) => state.DoctorPatientsList.doctors);
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  return useMemo(() => {
    let groupedFiles: GroupedReceivedFiles | undefined;
    return () => {
      if (groupedFiles) return groupedFiles;
      const doctorsAndPatients = { data: recordDetails, doctors, patients };
      const groupFiles = createFileGrouper(patientRecords, receivedFiles, doctorsAndPatients, labResults, materials);
      const noFilters = {};
      groupedFiles = groupFiles(noFilters);
      return groupedFiles;
    };
  }, [patientRecords, receivedFiles, recordDetails, doctors, patients, labResults, materials]);
}
