import { control } from '@test/control';
import { setFlags } from '@test/flags';
import { waitFor } from '@testing-library/react';

import { settings } from '@/core/config';

import { findPageRoute } from './findPageRoute';
import { isSupportedURL } from './sites';

const site = settings.publicSiteURL;
const api = settings.productionURL;
const home = { name: 'Tabbed', params: { screen: 'Tabbed/Home' } };
const search = 'Flow__Linking/LinkingDoctorSearch';

it.each([
  ['', { name: 'Tabbed/Doctors', params: { screen: 'Flow__NativeBooking/FindADoctor' } }],
  ['?a=1', { name: 'Tabbed/Doctors', params: { screen: 'Flow__NativeBooking/FindADoctor' } }],
  ['city/', { name: 'Flow__NativeBooking/DirectoryHome', params: { referenceIndex: 'doctor-locations' } }],
  ['city//las%20pi%C3%B1as/more', { name: search, params: { filterKey: 'city', filterValue: 'las piñas' } }],
  [
    'search?q=a+b&hmo=x&hmo=y',
    {
      name: search,
      params: { isSearch: true, __originalURL: `${site}search?q=a+b&hmo=x&hmo=y`, q: ['a b'], hmo: ['x', 'y'] },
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
  ['portal/unknown', home],
  ['dr.reyes', home],
  ['constructor', home],
])('the page "%s" of the web site opens its screen', (page, entry) => {
  expect(findPageRoute(site + page)).toEqual(entry);
  expect(findPageRoute(` ${(site + page).replace('://', '://www.')}`)?.name).toBe(entry.name);
});

it('follows the pharmacy flag as it stands', () => {
  setFlags({ app_vxpharmacyv35: false });
  const entry = { name: 'FormScreen', params: { formType: 'MedicineOrders' } };
  expect(findPageRoute(`${site}portal/services/pharmacy-orders`)).toEqual(entry);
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
  ['payment?cancel=1&more=2', home],
  ['payment/success?type=order', home],
  ['success?type=constructor', home],
  ['apptreminder/r1', { name: 'Flow__Appointments/ApptConfirmationIntermediary', params: { reminderid: 'r1' } }],
  ['apptreminder', home],
  ['success?type=apptconfirmation', home],
  ['', home],
])('the page "%s" of the API opens its screen', (page, entry) => {
  expect(findPageRoute(api + page)).toEqual(entry);
});

it('reports where a payment returned', async () => {
  findPageRoute(`${api}success?type=order&orderid=7`);
  await waitFor(async () => expect(JSON.stringify(await control.get('/insight'))).toContain('payment_success'));
});

it('gives a screen only what its page names', () => {
  const form = findPageRoute(`${site}portal/services/home-services?prescriptionDetails&formType=HelpCenter&screen=x`);
  expect(form).toEqual({ name: 'FormScreen', params: { formType: 'Services__HomeService' } });
});

it.each([
  site.replace('localhost', 'localhost.evil.example'),
  site.replace('http:', 'https:'),
  site.replace('http:', 'javascript:'),
  site.replace('://', '://evil.'),
  `https://evil.example/${site}`,
  `${site.slice(0, -1)}@evil.example/`,
  `${site}search?token=../update`,
  `${site}search?token=a&orderid=..`,
  `${site}search?token=%2e%2e%2Fupdate`,
  `${site}?token=%zz`,
  'no address',
  '',
])('%s leads nowhere and is not even asked for', (link) => {
  expect([findPageRoute(link), isSupportedURL(link)]).toEqual([undefined, false]);
});

it.each([`${api}apptreminder/..%2Fupdate`, `${site}city/%zz`])('%s leads nowhere', (link) => {
  expect(findPageRoute(link)).toBeUndefined();
});
