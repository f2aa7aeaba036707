import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { setAnalyticsUser } from '@/platform/reports/analytics';
import { setCrashUser } from '@/platform/reports/crashReports';

/** Tells analytics and crash reports who uses the app: the account, else the installation; draws nothing. */
export function FirebaseUser() {
  const userId = useAppSelector(({ Account, System }) => Account.accountId || System.uuid);
  useEffect(() => {
    setCrashUser(userId);
    void setAnalyticsUser(userId);
  }, [userId]);
  return null;
}
