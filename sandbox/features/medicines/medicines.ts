import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Context } from 'hono';

import type { medicineProfileSchema } from '@/modules/orders/basket/schemas';

import { withKnownFields } from '../../responseTypes.ts';
import { medicines as all, categories, type Medicine, medicineWith } from '../../samples/medicines.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { packOf } from './pack.ts';

const pictureInfo = 33;
const prescriptionMarks = [1, true, null, undefined] as const;
const svg = { 'Content-Type': 'image/svg+xml' };
const shelves = categories.flatMap((category) => category.shelves);

/** The catalogue of medicines, with its pictures. It tells of success with a `status_code` of 0. */
export function medicines(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const pictureAt = (path: string) => `${sandbox.origin('files')}/catalogue/${path}.svg`;

  const profileOf = ({ profileid, brandname, genericname, formname, dosage, packaging, ...medicine }: Medicine) =>
    withKnownFields<typeof medicineProfileSchema, 'profileid'>()({
      profileid,
      brandname,
      name: brandname,
      genericname,
      name_generic: genericname,
      formname,
      type: formname,
      dosage,
      newdosage: dosage,
      packaging,
      maxprice: medicine.maxprice,
      // Only the 0 can be relied on.
      isRx: medicine.isRx && (prescriptionMarks[profileid % prescriptionMarks.length] as number),
      detailedinfo: medicine.hasPicture
        ? [{ infoid: pictureInfo, details: [{ image: pictureAt(`products/${profileid}`) }] }]
        : [],
    });

  const routes = sandbox.host('api').basePath('/api/medkit');
  const answer = (call: Context, data: unknown[]) => {
    sessions.require(call);
    return call.json({ status_code: 0, data });
  };

  routes.get('/profile', (call) => {
    if (!call.req.header('apikey')) return call.json({ status_code: 1 });
    const { search = '', subcategory, limit, skip } = call.req.query();
    const ids = call.req.queries('profileid');
    const words = search.toLowerCase().split(/\s+/);
    const found = all.filter(
      (medicine) =>
        (!ids || ids.includes(String(medicine.profileid))) &&
        (!subcategory || medicine.subcategory === subcategory) &&
        words.every((word) => searchTextOf(medicine).includes(word)),
    );
    const start = Number(skip) || 0;
    return answer(call, found.slice(start, start + (Number(limit) || 30)).map(profileOf));
  });
  routes.get('/category', (call) =>
    answer(
      call,
      categories.map((category, index) => ({
        id: index + 1,
        title: category.title,
        subcategories: category.shelves.map((shelf) => ({
          id: 101 + shelves.indexOf(shelf),
          title: shelf.title,
          image: pictureAt(`shelves/${shelf.picture}`),
        })),
      })),
    ),
  );
  for (const type of ['brand', 'generic'] as const) {
    const names = [...new Set(all.map((medicine) => medicine[`${type}name`]))];
    const data = names.map((name, index) => ({ [`${type}id`]: index + 1, name }));
    routes.get(`/${type}`, (call) => answer(call, data));
  }

  const pictures = sandbox.host('files').basePath('/catalogue');
  const nameIn = (call: Context) => call.req.param('file')?.replace(/\.svg$/, '');
  pictures.get('/products/:file', (call) => {
    const medicine = medicineWith(nameIn(call));
    return medicine ? call.body(packOf(medicine), 200, svg) : call.notFound();
  });
  pictures.get('/shelves/:file', (call) => {
    const shelf = shelves.find(({ picture }) => picture === nameIn(call));
    if (!shelf) return call.notFound();
    const file = createRequire(import.meta.url).resolve(`fluentui-emoji/icons/flat/${shelf.picture}.svg`);
    return call.body(readFileSync(file, 'utf8'), 200, svg);
  });

  return { profileOf };
}

const searchTextOf = ({ brandname, formname, dosage, subcategory }: Medicine) =>
  `${brandname} ${formname} ${dosage} ${subcategory}`.toLowerCase();
