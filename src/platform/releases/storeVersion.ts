import axios from 'axios';

// Don't let Axios parse a JSON response, because the version is searched in its text.
const client = axios.create({ timeout: 10_000, responseType: 'text', transformResponse: (text) => text });

/** The page of the Play Store contains the version as `[[["9.15.1"]]]`. */
const pageVersionPattern = /\[\[\["(\d+(?:\.\d+)*)"\]\]/;
const jsonVersionPattern = /"version"\s*:\s*"(\d+(?:\.\d+)*)"/;

/** Compares only the first two parts of the versions, so "9.15.2" isn't newer than "9.15.1". */
export async function isStoreVersionNewer(storeURL: string, installedVersion: string): Promise<boolean> {
  const { data: responseText } = await client.get<string>(storeURL);
  const versionMatch = pageVersionPattern.exec(responseText) ?? jsonVersionPattern.exec(responseText);
  const storeVersion = versionMatch?.[1];
  if (!storeVersion) throw new Error('The store tells no version');
  const [storeMajor = 0, storeMinor = 0] = storeVersion.split('.').map(Number);
  const [installedMajor = 0, installedMinor = 0] = installedVersion.split('.').map(Number);
  if (storeMajor !== installedMajor) return storeMajor > installedMajor;
  return storeMinor > installedMinor;
}
