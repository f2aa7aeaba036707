import axios from 'axios';

// Without this, axios would parse a JSON response, but the patterns below need text.
const client = axios.create({ timeout: 10_000, responseType: 'text', transformResponse: (text) => text });

const versionInPage = /\[\[\["(\d+(?:\.\d+)*)"\]\]/;
const versionInJSON = /"version"\s*:\s*"(\d+(?:\.\d+)*)"/;

/** Compares the first two parts of the versions, so "9.15.2" isn't newer than "9.15.1". */
export async function isStoreVersionNewer(storeURL: string, installedVersion: string): Promise<boolean> {
  const { data: responseText } = await client.get<string>(storeURL);
  const match = versionInPage.exec(responseText) ?? versionInJSON.exec(responseText);
  const storeVersion = match?.[1];
  if (!storeVersion) throw new Error('The store tells no version');
  const [storeMajor = 0, storeMinor = 0] = storeVersion.split('.').map(Number);
  const [installedMajor = 0, installedMinor = 0] = installedVersion.split('.').map(Number);
  return storeMajor > installedMajor || (storeMajor === installedMajor && storeMinor > installedMinor);
}
