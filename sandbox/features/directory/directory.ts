import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import { doctors, findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { blockOffs } from '../appointments/blockOff.ts';
import { doctorPages } from './doctorPages.ts';
import { listingOf } from './listing.ts';
import { pictureRoutes } from './pictures.ts';
import { referenceData, suggestionsFor } from './referenceData.ts';
import { type Criteria, search } from './search.ts';

const statusCodes = { success: 0, invalidIndex: 5012, noParameters: 5019 };

const clinics = new Map(doctors.flatMap((doctor) => doctor.clinics).map((clinic) => [clinic.clinicid, clinic]));

/** From a query or a body, in which a filter has one value or a list of them. */
const criteriaOf = (given: object): Criteria =>
  Object.fromEntries(
    Object.entries(given)
      .map(([key, value]) => [key, [value ?? []].flat().map(String).filter(Boolean)] as const)
      .filter(([, values]) => values.length),
  );

/** The public doctor directory: its lists, suggestions and search, and the counter of its page views. */
export function directory(sandbox: Sandbox) {
  const away = sandbox.use(blockOffs);
  const available = new Map<string, boolean>();
  const views: unknown[] = [];

  const listings = () => {
    const [now, files] = [sandbox.clock.now(), sandbox.origin('files')];
    return doctors.map((doctor) => listingOf(doctor, now, files, available.get(doctor.usertag)));
  };
  const find = (given: object) =>
    search(listings(), criteriaOf(given), (clinicid, day) => away.isBlocked(clinics.get(clinicid), day));
  const answer = (call: Context, payload: unknown) => call.json({ statusCode: statusCodes.success, payload });

  const routes = sandbox.host('directory').basePath('/api');
  routes.get('/publicdirectory/v2/referencedata', (call) => {
    const index = call.req.query('index');
    const all = referenceData(sandbox.origin('files'));
    const asked = index ? all.find(({ category }) => category === index) : all;
    return asked ? answer(call, asked) : call.json({ statusCode: statusCodes.invalidIndex });
  });
  routes.get('/publicdirectory/v2/referencedatamatch', (call) => {
    const typed = call.req.query('query')?.trim();
    return typed
      ? answer(call, suggestionsFor(typed, listings()))
      : call.json({ statusCode: statusCodes.noParameters });
  });
  routes.get('/directory/getdoctors', (call) => {
    const hits = find(call.req.queries());
    const blocked = hits.hits.map(({ _id, _source }) => [_id, away.of(findDoctor(_source.usertag))]);
    return answer(call, { doctors: JSON.stringify({ hits }), blockOffs: Object.fromEntries(blocked) });
  });
  routes.post('/directory/querydoctorinfobybatch', async (call) => {
    const { filterCriteria } = await parseBody(call);
    if (!Array.isArray(filterCriteria)) return call.json({ statusCode: statusCodes.noParameters });
    return answer(call, { doctors: filterCriteria.map((given) => JSON.stringify({ hits: find(given ?? {}) })) });
  });
  sandbox.host('insight').post('/v1/pageviews/mobile', async (call) => {
    views.push(await parseBody(call));
    return call.json({ status: 0 });
  });
  pictureRoutes(sandbox);
  doctorPages(sandbox);

  const doctorOf = async (call: Context) => {
    const doctor = findDoctor((await parseTexts(call, 'usertag')).usertag);
    if (!doctor) throw httpError(404, 'No doctor has this usertag.');
    return doctor;
  };
  const { control } = sandbox;
  control.get('/directory/views', 'The pages of search results that patients have seen.', (call) => call.json(views));
  control.post(
    '/directory/away',
    'The doctor with this `usertag` blocks a `day`, as in "2027-01-31".',
    async (call) => {
      const { day } = await parseTexts(call, 'day');
      if (!/^\d{4}-\d\d-\d\d$/.test(day) || Number.isNaN(Date.parse(day))) throw httpError(400, 'This is no day.');
      away.add(await doctorOf(call), day);
      return call.json({});
    },
  );
  control.post(
    '/directory/available',
    'The doctor with this `usertag` can be consulted online at once, or with `available` false no longer.',
    async (call) => {
      available.set((await doctorOf(call)).usertag, (await parseBody(call)).available !== false);
      return call.json({});
    },
  );
  control.section('Doctor directory', () => {
    const fields = { usertag: 'rvillare' };
    const day = formatPhilippineDay(sandbox.clock.now());
    return [
      {
        text: `${doctors.length} doctors and providers are listed.`,
        buttons: [
          { label: 'Block a day', post: '/directory/away', fields: { ...fields, day } },
          { label: 'Available now', post: '/directory/available', fields },
          { label: 'No longer available', post: '/directory/available', fields, body: { available: false } },
        ],
      },
      {
        text: `${views.length} pages of results were seen.`,
        buttons: [{ label: 'Show them', open: '/control/directory/views' }],
      },
    ];
  });

  return { listings };
}
