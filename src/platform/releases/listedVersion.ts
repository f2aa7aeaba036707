import axios from 'axios';

const client = axios.create({ timeout: 10_000, responseType: 'text', transformResponse: (text) => text });

/** The two forms in which the stores tell an app's version: within a page, and as JSON. */
const forms = [/\[\[\["(\d+(?:\.\d+)*)"\]\]/, /"version"\s*:\s*"(\d+(?:\.\d+)*)"/];

/** Whether the version that this address of a store tells is newer than the installed one, by the first two parts. */
export async function isStoreVersionNewer(address: string, installed: string): Promise<boolean> {
  const { data } = await client.get<string>(address);
  const listed = forms.map((form) => form.exec(data)?.[1]).find(Boolean);
  if (!listed) throw new Error('The store tells no version');
  const [major = 0, minor = 0] = listed.split('.').map(Number);
  const [ownMajor = 0, ownMinor = 0] = installed.split('.').map(Number);
  return major > ownMajor || (major === ownMajor && minor > ownMinor);
}
