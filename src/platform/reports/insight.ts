import axios from 'axios';

import { settings } from '@/core/config';
import { waitForInteractions } from '@/core/hooks/runAfterInteractions';

const client = axios.create({ baseURL: settings.insightURL, timeout: 10_000 });

/** Sends one report about the app's use, once that holds nobody up. Whether it arrives changes nothing for the app. */
export async function sendReport(kind: string, fields: Record<string, unknown>): Promise<void> {
  await waitForInteractions();
  await sendReportNow(kind, fields);
}

/** The same for what may be the app's last words. */
export async function sendReportNow(kind: string, fields: Record<string, unknown>): Promise<void> {
  await client.post(kind, fields).catch(() => undefined);
}
