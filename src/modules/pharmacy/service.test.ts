import { sandbox } from '@test/sandbox';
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
])('creates the URL for the params %j', (params, expectedURL) => {
  expect(ENDPOINTS.profile(params)).toBe(expectedURL);
});

it('fetches categories, a page of products in a subcategory, and one product by its id', async () => {
  await signIn();
  const categories = await getCategories({});
  const subcategory = categories[0]?.subcategories[1]?.title;
  const products = await getMedicineProfile({ search: '', subcategory, limit: 4, skip: 4 });
  expect(products.map(({ genericname }) => genericname)).toEqual(['Lagundi', 'Lagundi', 'Guaifenesin', 'Guaifenesin']);
  expect(await getMedicineProfile({ id: products[0]?.profileid })).toEqual([products[0]]);
  expect(getPharmacyProductImageURI(products[0]?.detailedinfo)).toMatch(/^http/);
  expect(await getMedicineProfile({ search: 'no such thing' })).toEqual([]);

  await sandbox.addFault({ status: 200, body: { status_code: 1, data: [] } });
  await expect(getCategories({})).rejects.toBeDefined();
  expect(store.getState().Pharmacy.featuredCategories).toBe(categories);
});

it.each([
  ['/medkit/brand', getMedicineBrand],
  ['/medkit/generic', getMedicineGeneric],
])('fetches names from %s', async (_path, fetchNames) => {
  await signIn();
  expect(await fetchNames({ search: 'a' })).toContainEqual(expect.anything());
});
