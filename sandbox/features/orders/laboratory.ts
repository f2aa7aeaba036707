import type { Context } from 'hono';

import { hourMs } from '../../clock.ts';
import { parseBody } from '../../requestBody.ts';
import { type LabTest, labTests } from '../../samples/labTests.ts';
import { laboratoryBranches } from '../../samples/partners.ts';
import type { Sandbox } from '../../sandbox.ts';
import { recordStoreFeature } from '../records/RecordStore.ts';
import { orderDocumentFeature } from './orderDocuments.ts';
import { type Caller, orderErrors, orderServiceFeature } from './orderServices.ts';
import { type OrderType, orderStatus, type TestedPatient } from './orderStore.ts';
import { calculateLabPrices } from './prices.ts';

const pageSize = 20;

const noAccessResponse = { result: 0 };
const noLabRequestResponse = { result: -1 };

type LabBookingRequest = {
  /** The patients, with the ordered tests of each patient. */
  orderData?: TestedPatient[];
  selectedBranch?: { branchId?: unknown };
  timeOfAppointment?: number;
};

/** Adds the endpoints for laboratory tests: the catalogue, the prices, and bookings at home or at a branch. */
export function laboratoryFeature(sandbox: Sandbox) {
  const { getAccountCaller, getRecordCaller, placeOrder } = sandbox.getFeature(orderServiceFeature);
  const { getRequestedTests, isOwnFile } = sandbox.getFeature(orderDocumentFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);
  const api = sandbox.host('api').basePath('/api');

  api.get('/homeservicelabs/catalog', (context) => {
    // `getAccountCaller` throws an error unless the request has the credential of an account.
    getAccountCaller(context);
    const { name = '', skip, hpeTest } = context.req.query();
    const isForBranch = hpeTest === 'true';
    // The branches don't offer the tests of the provider "amplify".
    const isAvailable = (test: LabTest) => (isForBranch ? test.provider !== 'amplify' : test.atHome);
    const matchingTests = labTests.filter(
      (test) => isAvailable(test) && test.name.toLowerCase().includes(name.toLowerCase()),
    );
    const start = Number(skip) || 0;
    const testsOfPage = matchingTests.slice(start, start + pageSize);
    return context.json({ data: testsOfPage.map(({ atHome, ...test }) => test) });
  });

  api.get('/diagnostics/account/labrequestbreakdown/:id', (context) => {
    const uploadid = context.req.param('id');
    if (!isOwnFile(getAccountCaller(context).accountid, uploadid)) return context.json(noAccessResponse);
    const requestedTests = getRequestedTests(uploadid);
    return context.json(requestedTests ? { result: 1, data: requestedTests } : noLabRequestResponse);
  });

  const respondWithPrices = async (context: Context, { isAtHome }: { isAtHome: boolean }) => {
    // `getAccountCaller` throws an error unless the request has the credential of an account.
    getAccountCaller(context);
    const { orderData: patients, status } = await parseBody(context);
    if (!Array.isArray(patients)) return context.json({ result: orderErrors.failed });
    const isCheckedByLab = Number(status) > orderStatus.pending;
    return context.json({ result: 1, ...calculateLabPrices(patients, { isAtHome, isCheckedByLab }) });
  };
  api.post('/homeservicelabs/account/calculateprice', (context) => respondWithPrices(context, { isAtHome: true }));
  api.post('/diagnostics/account/calculateprice', (context) => respondWithPrices(context, { isAtHome: false }));

  /**
   * Checks whether the account is allowed to use all patient records and discount IDs in the booking. Discount IDs are
   * photos of identity cards that give a discount.
   */
  const hasOnlyOwnData = ({ accountid }: Caller, { orderData: patients = [] }: LabBookingRequest) =>
    patients.every(({ ids: discountIDs = [], prescriptions = [] }) => {
      const hasOwnIDs = discountIDs.every((uploadid) => isOwnFile(accountid, uploadid));
      const hasOwnRecords = prescriptions.every(
        ({ token }) => !token || recordStore.find(token)?.claimedBy.has(accountid),
      );
      return hasOwnIDs && hasOwnRecords;
    });
  const placeBooking = (orderType: OrderType, caller: Caller, body: LabBookingRequest) => {
    const isValidBooking = hasOnlyOwnData(caller, body) && isBranchOpen(body);
    return isValidBooking ? placeOrder(orderType, caller, body) : { result: orderErrors.failed };
  };

  api.post('/homeservicelabs/account/orders', async (context) => {
    const caller = getAccountCaller(context);
    const body = await parseBody(context);
    return context.json(placeBooking('homeservicelabs', caller, body));
  });
  api.post('/diagnostics/orders', async (context) => {
    const caller = getRecordCaller(context);
    const body = await parseBody(context);
    return context.json(placeBooking('diagnostics', caller, body));
  });
  api.post('/diagnostics/account/orders', async (context) => {
    const body = await parseBody(context);
    const orderType = body.ordertype === 'hpexpress' ? 'hpexpress' : 'diagnostics';
    return context.json(placeBooking(orderType, getAccountCaller(context), body));
  });
}

/** Converts a time such as "4:00 PM" to an hour from 0 to 23. */
const parseHour = (time: string) => (Number.parseInt(time, 10) % 12) + (time.endsWith('PM') ? 12 : 0);

/**
 * Checks whether the chosen branch is open at the time of the appointment. Returns true if the booking has no branch.
 */
function isBranchOpen({ selectedBranch, timeOfAppointment = 0 }: LabBookingRequest): boolean {
  if (!selectedBranch?.branchId) return true;
  const branch = laboratoryBranches.find(({ id }) => String(id) === String(selectedBranch.branchId));
  if (!branch) return false;
  // Some branches only have a text about their opening hours, which this function can't check.
  if (!branch.schedule) return true;
  // The Philippines are 8 hours ahead of UTC, so add 8 hours to get the Philippine weekday and hour from the UTC
  // methods.
  const philippineTime = new Date(timeOfAppointment + 8 * hourMs);
  const weekdayFromMonday = (philippineTime.getUTCDay() + 6) % 7;
  const openHours = branch.schedule[weekdayFromMonday];
  if (!openHours) return false;
  const hourOfAppointment = philippineTime.getUTCHours();
  return hourOfAppointment >= parseHour(openHours.start) && hourOfAppointment < parseHour(openHours.end);
}
