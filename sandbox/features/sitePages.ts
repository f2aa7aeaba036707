import type { HostName } from '../hosts.ts';
import { doctors } from '../samples/doctors.ts';
import type { Sandbox } from '../sandbox.ts';

const filters = 'city|hospital|specialty|specializations|conditions|services|hmo';
const usertags = doctors.map(({ usertag }) => usertag).join('|');

const paths: Partial<Record<HostName, string[]>> = {
  site: ['/', '/search', '/portal/*', `/:filter{${filters}}/*`, `/:doctor{${usertags}}`],
  api: ['/apptreminder/*'],
};

/** Pages that the app shows as screens of its own when a link leads to them. */
export function sitePages(sandbox: Sandbox) {
  for (const [host, pages] of Object.entries(paths)) {
    sandbox.host(host as HostName).on('GET', pages, (call) => call.html('<!doctype html><title>Tessaline</title>'));
  }
}
