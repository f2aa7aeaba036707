import axios from 'axios';

import { settings } from '@/core/config';
import { untilIdle } from '@/core/hooks/afterInteractions';

const client = axios.create({ baseURL: settings.insightURL, timeout: 10_000 });

/** Sends one report about the app's use, once that holds nobody up. Whether it arrives changes nothing for the app. */
export async function report(kind: string, fields: Record<string, unknown>): Promise<void> {
  await untilIdle();
  await reportNow(kind, fields);
}

/** The same for what may be the app's last words. */
export async function reportNow(kind: string, fields: Record<string, unknown>): Promise<void> {
  await client.post(kind, fields).catch(() => undefined);
}
