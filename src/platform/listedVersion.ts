import axios from 'axios';

const client = axios.create({ timeout: 10_000 });

/** The two forms in which the stores tell an app's version: within a page, and as JSON. */
const forms = [/\[\[\["(\d+(?:\.\d+)*)"\]\]/, /"version"\s*:\s*"(\d+(?:\.\d+)*)"/];

/** Compares the first two parts of the version at this address with the installed one. */
export async function isListedNewer(address: string, installed: string): Promise<boolean> {
  const { data } = await client.get<string>(address, { responseType: 'text', transformResponse: (text) => text });
  const listed = forms.map((form) => form.exec(data)?.[1]).find(Boolean);
  if (!listed) throw new Error('The store tells no version');
  const [[major = 0, minor = 0], [ownMajor = 0, ownMinor = 0]] = [parts(listed), parts(installed)];
  return major > ownMajor || (major === ownMajor && minor > ownMinor);
}

const parts = (version: string) => version.split('.').map(Number);
