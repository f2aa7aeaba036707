import { useEffect } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { setAnalyticsUser } from '@/platform/reports/analytics';
import { setCrashUser } from '@/platform/reports/crashReports';

/**
 * Sets the user of analytics and crash reports: the account, or this installation if there is no account. Renders
 * nothing.
 */
export function FirebaseUser() {
  const userId = useAppSelector(({ Account, System }) => Account.accountId || System.uuid);
  useEffect(() => {
    setCrashUser(userId);
    void setAnalyticsUser(userId);
  }, [userId]);
  return null;
}
