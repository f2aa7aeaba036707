/*
 * Serves the sample catalogue of medicines: JSON lists under `/api/medkit` on the `api` host and
 * SVG pictures under `/catalogue` on the `files` host. The JSON contains picture URLs that lead
 * back to the picture routes, so the paths given to `getCatalogueURL` and the routes must change
 * together. Successful JSON answers go through `respondWithData`, which demands an account, while
 * the picture routes ask for none. `serializeMedicine` is also returned, so that other features
 * can show medicines in the same format.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Context } from 'hono';

import type { medicineProfileSchema } from '@/modules/orders/basket/schemas';

import { checkResponseType } from '../../responseTypes.ts';
import { medicines as allMedicines, categories, findMedicineById, type Medicine } from '../../samples/medicines.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { drawPackage } from './packagePicture.ts';

/** In the `detailedinfo` of a medicine, the entry with this `infoid` contains the picture. */
const pictureInfoID = 33;
/**
 * The values of `isRx` with which the back end marks medicines that need a prescription. The sandbox uses all of them,
 * to test the app with each value. Other medicines have the value 0.
 */
const prescriptionValues = [1, true, null, undefined] as const;
const svgHeaders = { 'Content-Type': 'image/svg+xml' };
/**
 * The position in this list determines a subcategory's ID in `/category`, so reordering the
 * samples changes the IDs.
 */
const allSubcategories = categories.flatMap((category) => category.subcategories);
const defaultPageSize = 30;
const statusCodes = { success: 0, missingKey: 1 };

export function medicineFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  // Call this only while handling a request, because the origin contains a port that is unknown
  // until the sandbox starts.
  const getCatalogueURL = (path: string) => `${sandbox.getOrigin('files')}/catalogue/${path}.svg`;

  const serializeMedicine = (medicine: Medicine) => {
    const { profileid, brandname, genericname, formname, dosage, packaging, maxprice, hasPicture, isRx } = medicine;
    // The ID picks the value, so a medicine keeps it between requests: 9 % 4 = 1 gives `true`, and
    // 11 % 4 = 3 gives `undefined`, which JSON leaves out.
    const prescriptionValue = prescriptionValues[profileid % prescriptionValues.length];
    const picture = { infoid: pictureInfoID, details: [{ image: getCatalogueURL(`products/${profileid}`) }] };
    return checkResponseType<typeof medicineProfileSchema, 'profileid'>()({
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
      maxprice,
      isRx: isRx && (prescriptionValue as number),
      detailedinfo: hasPicture ? [picture] : [],
    });
  };

  const routes = sandbox.host('api').basePath('/api/medkit');
  const respondWithData = (context: Context, data: unknown[]) => {
    sessions.requireAccount(context);
    return context.json({ status_code: statusCodes.success, data });
  };

  routes.get('/profile', (context) => {
    // This answer comes before the account check and has no `data`. Its HTTP status is still 200,
    // so only `status_code` tells the app about the problem.
    if (!context.req.header('apikey')) return context.json({ status_code: statusCodes.missingKey });
    const { search = '', subcategory, limit, skip } = context.req.query();
    const requestedIDs = context.req.queries('profileid');
    // Each word must occur somewhere in the search text, in any order. An empty search becomes one
    // empty word, which every text includes, so it matches all medicines.
    const searchWords = search.toLowerCase().split(/\s+/);
    const isMatch = (medicine: Medicine) => {
      if (requestedIDs && !requestedIDs.includes(String(medicine.profileid))) return false;
      if (subcategory && medicine.subcategory !== subcategory) return false;
      return searchWords.every((searchWord) => getSearchText(medicine).includes(searchWord));
    };
    // A missing or non-numeric `skip` counts as 0, and a `limit` of 0 as the default. For example,
    // `skip=30&limit=10` returns the matches with indexes 30 to 39.
    const start = Number(skip) || 0;
    const end = start + (Number(limit) || defaultPageSize);
    const medicinesOfPage = allMedicines.filter(isMatch).slice(start, end);
    return respondWithData(context, medicinesOfPage.map(serializeMedicine));
  });
  // Subcategory IDs continue across categories: if the first category has three subcategories,
  // they get 101 to 103, and the next category starts at 104.
  routes.get('/category', (context) => {
    const serializedCategories = categories.map(({ title, subcategories }, index) => ({
      id: index + 1,
      title,
      subcategories: subcategories.map((subcategory) => ({
        id: 101 + allSubcategories.indexOf(subcategory),
        title: subcategory.title,
        image: getCatalogueURL(`shelves/${subcategory.picture}`),
      })),
    }));
    return respondWithData(context, serializedCategories);
  });
  for (const nameType of ['brand', 'generic'] as const) {
    // A set keeps the order in which names first occur, so the IDs below are stable as long as the
    // samples keep their order.
    const uniqueNames = [...new Set(allMedicines.map((medicine) => medicine[`${nameType}name`]))];
    const serializedNames = uniqueNames.map((name, index) => ({ [`${nameType}id`]: index + 1, name }));
    routes.get(`/${nameType}`, (context) => respondWithData(context, serializedNames));
  }

  const pictures = sandbox.host('files').basePath('/catalogue');
  const getPictureName = (context: Context) => context.req.param('file')?.replace(/\.svg$/, '');
  pictures.get('/products/:file', (context) => {
    const medicine = findMedicineById(getPictureName(context));
    return medicine ? context.body(drawPackage(medicine), 200, svgHeaders) : context.notFound();
  });
  pictures.get('/shelves/:file', (context) => {
    const subcategory = allSubcategories.find(({ picture }) => picture === getPictureName(context));
    if (!subcategory) return context.notFound();
    // ES modules have no `require`, so this creates one to find the icon in the installed package.
    // The name comes from the matched sample, and unknown names have already led to a 404.
    const emojiPath = createRequire(import.meta.url).resolve(`fluentui-emoji/icons/flat/${subcategory.picture}.svg`);
    return context.body(readFileSync(emojiPath, 'utf8'), 200, svgHeaders);
  });

  return { serializeMedicine };
}

const getSearchText = ({ brandname, formname, dosage, subcategory }: Medicine) =>
  `${brandname} ${formname} ${dosage} ${subcategory}`.toLowerCase();
