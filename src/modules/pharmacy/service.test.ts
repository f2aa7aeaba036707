import { control } from '@test/control';
import { signIn } from '@test/signIn';

import { store } from '@/core/store/store';
import { getPharmacyProductImageURI } from '@/modules/orders/basket/items';

import { ENDPOINTS } from './endpoints';
import { getCategories, getMedicineBrand, getMedicineGeneric, getMedicineProfile } from './service';

it.each([
  [null, '/medkit/profile'],
  [{ id: undefined }, '/medkit/profile'],
  [{ id: 123, tag: ['a', 'b'] }, '/medkit/profile?profileid=123&tag=a&tag=b'],
  [
    { search: 'cough & colds+', subcategory: '', skip: 0 },
    '/medkit/profile?search=cough+%26+colds%2B&subcategory=&skip=0',
  ],
])('asks for %j', (params, address) => {
  expect(ENDPOINTS.profile(params)).toBe(address);
});

it('leads from a category to its products, page by page, and from an id to one', async () => {
  await signIn();
  const categories = await getCategories({});
  const subcategory = categories[0]?.subcategories[1]?.title;
  const page = await getMedicineProfile({ search: '', subcategory, limit: 4, skip: 4 });
  expect(page.map(({ genericname }) => genericname)).toEqual(['Lagundi', 'Lagundi', 'Guaifenesin', 'Guaifenesin']);
  expect(await getMedicineProfile({ id: page[0]?.profileid })).toEqual([page[0]]);
  expect(getPharmacyProductImageURI(page[0]?.detailedinfo)).toMatch(/^http/);
  expect(await getMedicineProfile({ search: 'no such thing' })).toEqual([]);

  await control.fault({ status: 200, body: { status_code: 1, data: [] } });
  await expect(getCategories({})).rejects.toBeDefined();
  expect(store.getState().Pharmacy.featuredCategories).toBe(categories);
});

it.each([
  ['/medkit/brand', getMedicineBrand],
  ['/medkit/generic', getMedicineGeneric],
])('gets names from %s', async (_path, getNames) => {
  await signIn();
  expect(await getNames({ search: 'a' })).toContainEqual(expect.anything());
});
