import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

/** The account's patient records as far as their details are known. */
export function usePatients() {
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const { data, patients, doctors } = useAppSelector((state) => state.DoctorPatientsList);
  return useMemo(
    () =>
      records.flatMap(({ token }) => {
        const entry = data[token];
        if (!entry) return [];
        return { token, name: patients[entry.patient]?.name, doctor: doctors[entry.doctor]?.displayname };
      }),
    [records, data, patients, doctors],
  );
}
