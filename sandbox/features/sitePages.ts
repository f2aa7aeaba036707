import type { HostName } from '../hosts.ts';
import { doctors } from '../samples/doctors.ts';
import type { Sandbox } from '../sandbox.ts';

const directoryFilters = 'city|hospital|specialty|specializations|conditions|services|hmo';
const usertags = doctors.map(({ usertag }) => usertag).join('|');

const pathsByHost: Partial<Record<HostName, string[]>> = {
  site: ['/', '/search', '/portal/*', `/:filter{${directoryFilters}}/*`, `/:doctor{${usertags}}`],
  api: ['/apptreminder/*'],
};

/** Adds web pages whose links open screens in the app. The app never shows these pages, so they are empty. */
export function sitePages(sandbox: Sandbox) {
  for (const [host, paths] of Object.entries(pathsByHost)) {
    sandbox
      .host(host as HostName)
      .on('GET', paths, (context) => context.html('<!doctype html><title>Tessaline</title>'));
  }
}
