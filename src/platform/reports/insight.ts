import axios from 'axios';

import { settings } from '@/core/config';
import { waitForInteractions } from '@/core/hooks/runAfterInteractions';

const client = axios.create({ baseURL: settings.insightURL, timeout: 10_000 });

/** Waits until the app is idle, and then sends a report about how it is used. Ignores errors. */
export async function sendReport(reportType: string, fields: Record<string, unknown>): Promise<void> {
  await waitForInteractions();
  await sendReportNow(reportType, fields);
}

/** Sends a report immediately, for example because the app may crash now. Ignores errors. */
export async function sendReportNow(reportType: string, fields: Record<string, unknown>): Promise<void> {
  await client.post(reportType, fields).catch(() => undefined);
}
