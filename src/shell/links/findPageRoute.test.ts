import { setFlags } from '@test/flags';
import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { settings } from '@/core/config';

import { findPageRoute } from './findPageRoute';
import { isSupportedURL } from './sites';

const siteURL = settings.publicSiteURL;
const apiURL = settings.productionURL;
const homeRoute = { name: 'Tabbed', params: { screen: 'Tabbed/Home' } };
const searchRouteName = 'Flow__Linking/LinkingDoctorSearch';

it.each([
  ['', { name: 'Tabbed/Doctors', params: { screen: 'Flow__NativeBooking/FindADoctor' } }],
  ['?a=1', { name: 'Tabbed/Doctors', params: { screen: 'Flow__NativeBooking/FindADoctor' } }],
  ['city/', { name: 'Flow__NativeBooking/DirectoryHome', params: { referenceIndex: 'doctor-locations' } }],
  ['city//las%20pi%C3%B1as/more', { name: searchRouteName, params: { filterKey: 'city', filterValue: 'las piñas' } }],
  [
    'search?q=a+b&hmo=x&hmo=y',
    {
      name: searchRouteName,
      params: { isSearch: true, __originalURL: `${siteURL}search?q=a+b&hmo=x&hmo=y`, q: ['a b'], hmo: ['x', 'y'] },
    },
  ],
  ['portal/doctors/other', { name: 'Tabbed', params: { screen: 'Tabbed/Doctors' } }],
  ['portal/doctors/findspecialist', { name: 'SpecializationBot__BasicInfo', params: { screen: 'Tabbed/Doctors' } }],
  [
    'portal/services/home-services?specialEntryPoints=hp_generic&testid=1&testid=2',
    {
      name: 'FormScreen',
      params: { formType: 'Services__HomeService', specialEntryPoints: ['hp_generic'], testid: ['1', '2'] },
    },
  ],
  ['portal/services/pharmacy-orders', { name: 'Pharmacy/PharmacyLanding' }],
  ['portal/unknown', homeRoute],
  ['dr.reyes', homeRoute],
  ['constructor', homeRoute],
])('returns the route for the page "%s" of the website, also with "www"', (page, expectedRoute) => {
  const url = siteURL + page;
  const urlWithWWW = url.replace('://', '://www.');
  expect(findPageRoute(url)).toEqual(expectedRoute);
  expect(findPageRoute(` ${urlWithWWW}`)?.name).toBe(expectedRoute.name);
});

it('returns the older order form if the feature flag for the pharmacy is off', () => {
  setFlags({ app_vxpharmacyv35: false });
  const orderFormRoute = { name: 'FormScreen', params: { formType: 'MedicineOrders' } };
  expect(findPageRoute(`${siteURL}portal/services/pharmacy-orders`)).toEqual(orderFormRoute);
});

it.each([
  [
    'success?type=order&orderid=7&orderid=8',
    { name: 'Pharmacy/OrderScreen', params: { __internalTODO: 'VXBRV', orderid: '7' } },
  ],
  [
    'error?type=ondemand&bookingid=b1',
    { name: 'OnDemand/StatusPage', params: { __internalTODO: 'VXBRV', sessionID: 'b1' } },
  ],
  ['payment?cancel', { action: 'CLOSE_WEBVIEW' }],
  ['payment?cancel=1&more=2', homeRoute],
  ['payment/success?type=order', homeRoute],
  ['success?type=constructor', homeRoute],
  ['apptreminder/r1', { name: 'Flow__Appointments/ApptConfirmationIntermediary', params: { reminderid: 'r1' } }],
  ['apptreminder', homeRoute],
  ['success?type=apptconfirmation', homeRoute],
  ['', homeRoute],
])('returns the route for the page "%s" of the API’s site', (page, expectedRoute) => {
  expect(findPageRoute(apiURL + page)).toEqual(expectedRoute);
});

it('reports the outcome of a payment to analytics', async () => {
  findPageRoute(`${apiURL}success?type=order&orderid=7`);
  await waitFor(async () => expect(JSON.stringify(await sandbox.get('/insight'))).toContain('payment_success'));
});

it('passes only the expected query parameters to a screen', () => {
  const route = findPageRoute(
    `${siteURL}portal/services/home-services?prescriptionDetails&formType=HelpCenter&screen=x`,
  );
  expect(route).toEqual({ name: 'FormScreen', params: { formType: 'Services__HomeService' } });
});

it.each([
  siteURL.replace('localhost', 'localhost.evil.example'),
  siteURL.replace('http:', 'https:'),
  siteURL.replace('http:', 'javascript:'),
  siteURL.replace('://', '://evil.'),
  `https://evil.example/${siteURL}`,
  `${siteURL.slice(0, -1)}@evil.example/`,
  `${siteURL}search?token=../update`,
  `${siteURL}search?token=a&orderid=..`,
  `${siteURL}search?token=%2e%2e%2Fupdate`,
  `${siteURL}?token=%zz`,
  'not a URL',
  '',
])('returns no route for %s, and does not support this URL', (url) => {
  expect([findPageRoute(url), isSupportedURL(url)]).toEqual([undefined, false]);
});

it.each([`${apiURL}apptreminder/..%2Fupdate`, `${siteURL}city/%zz`])('returns no route for %s', (url) => {
  expect(findPageRoute(url)).toBeUndefined();
});
