import { getToken } from '@/core/deviceToken';
import { logCrash } from '@/core/logging/logging';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { systemName, systemVersion } from '@/platform/device/device';
import { getPushPermission, subscribeToTopic, unsubscribeFromTopic } from '@/platform/notifications/push';

/** Makes the phone receive what is sent to everybody with its system, or its version of the app. */
export async function subscribeToTopics(): Promise<boolean> {
  try {
    if ((await getPushPermission()) <= 0 || !(await getToken())) return false;
    const { topics, appVersion } = store.getState().System;
    const present = topicsOf(appVersion);
    await forEach(topics, unsubscribeFromTopic, 'TOPIC_UNSUBSCRIBE');
    await forEach(present, subscribeToTopic, 'TOPIC_SUBSCRIBE');
    store.dispatch(System.updateTopics(present));
    return true;
  } catch {
    return false;
  }
}

function topicsOf(appVersion: number): string[] {
  const system = `v2_${systemName}`;
  const versions = [`app_${appVersion}`, `os_${systemVersion}`, `majoros_${Number.parseInt(systemVersion, 10)}`];
  return ['v2_main', system, ...versions.flatMap((topic) => [topic, `${system}_${topic}`])];
}

async function forEach(topics: string[], change: (topic: string) => Promise<void>, tag: string): Promise<void> {
  const failures: { topicName: string; message: string }[] = [];
  for (const topicName of topics) {
    await change(topicName).catch(({ message }) => failures.push({ topicName, message }));
  }
  if (failures.length) logCrash(tag)(undefined, failures);
}
