import type { HostName } from '../hosts.ts';
import type { Sandbox } from '../sandbox.ts';

const pages: [HostName, path: string, title: string][] = [
  ['site', '/terms-of-use', 'Terms of Use'],
  ['site', '/privacy', 'Privacy Policy'],
  ['site', '/refund-request', 'Refund Request'],
  ['site', '/help/collection/1-using-tessaline', 'Using Tessaline'],
  ['site', '/help/collection/2-prescription-medicine-delivery', 'Prescription & Medicine Delivery'],
  ['site', '/help/collection/4-appointments', 'Appointments'],
  ['site', '/help/collection/5-healthcard', 'Health Cards'],
  ['site', '/help/collection/7-services-and-partners', 'Services & Partners'],
  ['site', '/quorvela', 'Welcome to Quorvela'],
  ['site', '/help/collection/6-payments-refunds', 'Payments & Refunds'],
  ['site', '/sensor-privacy/', 'Privacy Policy of the sensor program'],
  ['site', '/campaign-form/', 'Campaign Form'],
  ['api', '/terms-of-use/', 'Terms of Use'],
  ['api', '/privacy-policy/', 'Privacy Policy'],
  ['files', '/programs/weigh-now-saxenda-tc.html', 'WeighNow Terms of Participation'],
];

const renderPage = (title: string) => `<!doctype html><html lang="en">
  <meta name="viewport" content="width=device-width"><title>${title}</title>
  <main style="font: 15px/1.5 sans-serif; padding: 4px 20px"><h1 style="font-size: 22px">${title}</h1>
  <p>This is a sample. The real site shows its own page here.</p></main>`;

/** Adds the web pages that the app shows, such as the terms of use and the help articles. */
export function webPageFeature(sandbox: Sandbox) {
  for (const [host, path, title] of pages) {
    sandbox.host(host).get(path, (context) => context.html(renderPage(title)));
  }
}
