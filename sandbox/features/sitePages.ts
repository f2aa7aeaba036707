import type { HostName } from '../hosts.ts';
import { doctors } from '../samples/doctors.ts';
import type { Sandbox } from '../sandbox.ts';

const directoryFilters = 'city|hospital|specialty|specializations|conditions|services|hmo';
const usertags = doctors.map(({ usertag }) => usertag).join('|');

const pathsByHost: Partial<Record<HostName, string[]>> = {
  site: ['/', '/search', '/portal/*', `/:filter{${directoryFilters}}/*`, `/:doctor{${usertags}}`],
  api: ['/apptreminder/*'],
};

/**
 * Adds the pages of the website for which the app has its own screens. The pages are empty, because links to them open
 * these screens.
 */
export function sitePageFeature(sandbox: Sandbox) {
  for (const [host, paths] of Object.entries(pathsByHost)) {
    sandbox
      .host(host as HostName)
      .on('GET', paths, (context) => context.html('<!doctype html><title>Tessaline</title>'));
  }
}
