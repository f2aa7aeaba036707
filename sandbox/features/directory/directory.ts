/*
 * Serves the doctor directory from the sample doctors and lets the control panel change what it
 * returns. A search turns its parameters into lists of texts, builds fresh listings and passes
 * both to `searchDoctors`, which asks back whether a clinic is blocked on the requested day.
 * Because listings are built for each request, a change of availability shows in the next
 * response. That availability and the recorded page views live in the closure of
 * `directoryFeature`, while blocked days belong to the unavailability feature.
 */
import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import { doctors, findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { unavailabilityFeature } from '../appointments/blockOff.ts';
import { addDoctorPages } from './doctorPages.ts';
import { createListing } from './listing.ts';
import { addPictureRoutes } from './pictures.ts';
import { createReferenceData, createSuggestions } from './referenceData.ts';
import { type SearchCriteria, searchDoctors } from './search.ts';

/**
 * These codes go into the response body. The HTTP status stays 200 even for the two failures.
 */
const statusCodes = { success: 0, invalidIndex: 5012, noParameters: 5019 };

const allClinics = doctors.flatMap((doctor) => doctor.clinics);
const clinicsByID = new Map(allClinics.map((clinic) => [clinic.clinicid, clinic]));

/** Reads the search criteria from the parameters of a request. Converts single values to lists. */
function parseCriteria(parameters: object): SearchCriteria {
  // For example, `{ gender: 0, hmos: ['A', ''], name: null }` becomes `{ gender: ['0'], hmos:
  // ['A'] }`. Values become strings before the empty ones are dropped, so a numeric 0 survives.
  const criteria = Object.entries(parameters).map(([name, value]) => {
    const valueOrList: unknown = value ?? [];
    const values = Array.isArray(valueOrList) ? valueOrList : [valueOrList];
    return [name, values.map(String).filter(Boolean)] as const;
  });
  // An empty list must not remain: `matchesFilters` ignores an absent criterion, but an empty list
  // has no value that could match, so the search would find nobody.
  return Object.fromEntries(criteria.filter(([, values]) => values.length));
}

/** Adds the endpoints of the public doctor directory: the search, its filters and suggestions, and its analytics. */
export function directoryFeature(sandbox: Sandbox) {
  const { blockDay, isBlocked, formatUnavailableDays } = sandbox.getFeature(unavailabilityFeature);
  /**
   * Whether a doctor takes on-demand consultations (without an appointment), by usertag. Only contains the doctors
   * whose availability was changed on the control panel.
   */
  const availabilityByUsertag = new Map<string, boolean>();
  const pageViews: unknown[] = [];

  const createListings = () => {
    const now = sandbox.clock.now();
    const filesOrigin = sandbox.getOrigin('files');
    // The map gives undefined for a doctor who was never changed, and `createListing` then falls
    // back to its random choice. A stored false is kept.
    return doctors.map((doctor) =>
      createListing(doctor, { now, filesOrigin, isAvailable: availabilityByUsertag.get(doctor.usertag) }),
    );
  };
  // A listing contains reshaped copies of the clinics, so the search passes only the id, and the
  // map leads back to the sample clinic.
  const isClinicBlocked = (clinicid: string, day: string) => isBlocked(clinicsByID.get(clinicid), day);
  const search = (parameters: object) => searchDoctors(createListings(), parseCriteria(parameters), isClinicBlocked);
  const respondWithPayload = (context: Context, payload: unknown) =>
    context.json({ statusCode: statusCodes.success, payload });

  const routes = sandbox.host('directory').basePath('/api');
  routes.get('/publicdirectory/v2/referencedata', (context) => {
    const requestedCategory = context.req.query('index');
    const referenceData = createReferenceData(sandbox.getOrigin('files'));
    // An empty `index` counts as absent and also returns all categories.
    if (!requestedCategory) return respondWithPayload(context, referenceData);
    const categoryData = referenceData.find(({ category }) => category === requestedCategory);
    if (!categoryData) return context.json({ statusCode: statusCodes.invalidIndex });
    return respondWithPayload(context, categoryData);
  });
  routes.get('/publicdirectory/v2/referencedatamatch', (context) => {
    const searchText = context.req.query('query')?.trim();
    if (!searchText) return context.json({ statusCode: statusCodes.noParameters });
    return respondWithPayload(context, createSuggestions(searchText, createListings()));
  });
  routes.get('/directory/getdoctors', (context) => {
    // `queries()` returns a list for each parameter, so a repeated parameter such as
    // `hmos=A&hmos=B` becomes one criterion with two values.
    const results = search(context.req.queries());
    // Only covers the doctors on the returned page. The keys are the `_id` values of the hits, so
    // that the two parts of the response can be joined.
    const blockOffsByHit = results.hits.map(({ _id, _source }) => {
      const doctor = findDoctor(_source.usertag);
      return [_id, formatUnavailableDays(doctor)];
    });
    return respondWithPayload(context, {
      doctors: JSON.stringify({ hits: results }),
      blockOffs: Object.fromEntries(blockOffsByHit),
    });
  });
  routes.post('/directory/querydoctorinfobybatch', async (context) => {
    const { filterCriteria: searches } = await parseBody(context);
    if (!Array.isArray(searches)) return context.json({ statusCode: statusCodes.noParameters });
    // Each search gives its own JSON text, in the order of the request. A null entry counts as a
    // search without criteria, which matches all doctors.
    const resultsOfSearches = searches.map((parameters) => JSON.stringify({ hits: search(parameters ?? {}) }));
    return respondWithPayload(context, { doctors: resultsOfSearches });
  });
  sandbox.host('insight').post('/v1/pageviews/mobile', async (context) => {
    pageViews.push(await parseBody(context));
    return context.json({ status: 0 });
  });
  addPictureRoutes(sandbox);
  addDoctorPages(sandbox);

  const requireDoctorInBody = async (context: Context) => {
    const { usertag } = await parseTexts(context, 'usertag');
    const doctor = findDoctor(usertag);
    if (!doctor) throw httpError(404, 'No doctor has this usertag.');
    return doctor;
  };
  const { control } = sandbox;
  control.get('/directory/views', 'Lists the pages of search results that patients have seen.', (context) =>
    context.json(pageViews),
  );
  control.post(
    '/directory/away',
    'The doctor with this `usertag` takes no bookings on a `day` such as "2027-01-31".',
    async (context) => {
      const { day } = await parseTexts(context, 'day');
      // The pattern fixes the format, because `Date.parse` also accepts other ones. `Date.parse`
      // then rejects impossible months: "2027-13-01" fits the pattern but gives NaN.
      const isValidDay = /^\d{4}-\d\d-\d\d$/.test(day) && !Number.isNaN(Date.parse(day));
      if (!isValidDay) throw httpError(400, 'The `day` is invalid.');
      // The doctor is looked up before `blockDay` runs, so an unknown usertag ends in the 404
      // error and blocks nothing.
      blockDay(await requireDoctorInBody(context), day);
      return context.json({});
    },
  );
  control.post(
    '/directory/available',
    'The doctor with this `usertag` starts to take on-demand consultations, or stops with `available: false`.',
    async (context) => {
      const { usertag } = await requireDoctorInBody(context);
      const { available } = await parseBody(context);
      // A missing `available` means true. Even then, a doctor without a visible online clinic gets
      // no session, because `createOnDemandSession` needs one.
      availabilityByUsertag.set(usertag, available !== false);
      return context.json({});
    },
  );
  control.addSection('Doctor directory', () => {
    const fields = { usertag: 'rvillare' };
    // Computed inside the callback, like the number of page views below, so each call uses the
    // current time of the sandbox clock.
    const today = formatPhilippineDay(sandbox.clock.now());
    return [
      {
        text: `${doctors.length} doctors and providers are listed.`,
        buttons: [
          { label: 'Block a day', postPath: '/directory/away', editableFields: { ...fields, day: today } },
          { label: 'Available now', postPath: '/directory/available', editableFields: fields },
          {
            label: 'No longer available',
            postPath: '/directory/available',
            editableFields: fields,
            fixedFields: { available: false },
          },
        ],
      },
      {
        text: `Patients have seen ${pageViews.length} pages of results.`,
        buttons: [{ label: 'Show them', url: '/control/directory/views' }],
      },
    ];
  });

  // Listings created through this function reflect the availability set on the control panel,
  // because it reads the same map.
  return { createListings };
}
