/*
 * Lets patients reserve, view and cancel on-demand consultations, and checks bookings for
 * campaigns. The handlers look up the signed-in account and read or change its requests through
 * the store that the control page also uses. A reservation is checked against the current doctor
 * listings and then handed to `reserve`, which creates the bill; paying it passes the request on
 * to the doctor. Outcomes are reported as a `result` number in the JSON body. At the end, the
 * function adds the doctor's controls and one sample request.
 */
import type { Context } from 'hono';

import { dayMs } from '../../clock.ts';
import { parseTexts } from '../../requestBody.ts';
import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { parsePatient } from '../appointments/bookingRequest.ts';
import { directoryFeature } from '../directory/directory.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { addOnDemandControl } from './onDemandControl.ts';
import { isOpen, onDemandStoreFeature } from './onDemandRequests.ts';

const results = { succeeded: 1, hasOpenRequest: -1, doctorUnavailable: -2, unknownRequest: -9 };
/**
 * The numbers depend on the endpoint: -1 means an accepted request here, but an open request in
 * `results`.
 */
const cancelResults = { cancelled: 1, alreadyAccepted: -1, unknownRequest: -9 };
const campaignResults = { booked: 1, notRunning: -2 };

/**
 * Adds the endpoints for on-demand consultations: the patient requests a doctor and pays, and the doctor accepts or
 * declines immediately.
 */
export function onDemandFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const requestStore = sandbox.getFeature(onDemandStoreFeature);
  const api = sandbox.host('api').basePath('/api/ondemand');

  // `findByAccount` first ends requests whose time limit is over, so the handlers below see
  // current statuses.
  const findOwnRequests = (context: Context) => requestStore.findByAccount(sessions.requireAccount(context));
  // Searches only the account's own requests, so the id of another account's request is answered
  // like an unknown one.
  const findOwnRequest = (context: Context, requestId: string) =>
    findOwnRequests(context).find(({ id }) => id === requestId);

  api.get('/bookings', (context) => {
    const bookings = findOwnRequests(context).map(requestStore.format);
    return context.json({ result: results.succeeded, bookings });
  });
  api.get('/details/:id', (context) => {
    const request = findOwnRequest(context, context.req.param('id'));
    if (!request) return context.json({ result: results.unknownRequest });
    return context.json({ ...requestStore.format(request), result: results.succeeded });
  });

  api.post('/reserve', async (context) => {
    const { usertag, campaignid, reservationtoken, reasonforvisit } = await parseTexts(
      context,
      'usertag',
      'campaignid',
      'reservationtoken',
      'reasonforvisit',
    );
    const patient = await parsePatient(context);
    // The limit applies to the account, not to the patient. No `await` may come between this check
    // and `reserve`, or two simultaneous reservations could both pass it.
    if (findOwnRequests(context).some(isOpen)) return context.json({ result: results.hasOpenRequest });

    const doctor = findDoctor(usertag);
    const listings = sandbox.getFeature(directoryFeature).createListings();
    const onDemandSession = listings.find((listing) => listing.usertag === usertag)?.onDemandSession;
    const campaign = onDemandSession?.campaigns.find((doctorCampaign) => doctorCampaign.campaignid === campaignid);
    // Stays undefined if the doctor has no on-demand session, the campaign isn't found, or it has
    // no service or fee. All of these cases end in `doctorUnavailable`.
    const fee = campaign?.services[0]?.fees[0];
    const isTokenValid = onDemandSession?.jwetoken === reservationtoken;
    if (!doctor || !fee || !isTokenValid) return context.json({ result: results.doctorUnavailable });

    const { id: accountid } = sessions.requireAccount(context);
    const request = requestStore.reserve({ accountid, doctor, patient, campaignid, reason: reasonforvisit, fee });
    return context.json({ result: results.succeeded, id: request.id });
  });

  api.post('/bookings/cancel', async (context) => {
    const { id } = await parseTexts(context, 'id');
    const request = findOwnRequest(context, id);
    // Must come before the `isOpen` check: an accepted request is no longer open and would
    // otherwise be reported as unknown.
    if (request?.status === 'accept') return context.json({ result: cancelResults.alreadyAccepted });
    if (!request || !isOpen(request)) return context.json({ result: cancelResults.unknownRequest });
    // This also makes the bill count as cancelled, because its `isCancelled` reads the request's
    // status.
    requestStore.changeStatus(request, 'cancel');
    return context.json({ result: cancelResults.cancelled });
  });

  // This endpoint books a consultation for a later day. The campaign must be running, but no doctor has to be available
  // now.
  sandbox.host('api').post('/api/patient/campaignbook', async (context) => {
    sessions.requireAccount(context);
    const { campaignid } = await parseTexts(context, 'campaignid');
    const listings = sandbox.getFeature(directoryFeature).createListings();
    const runningCampaigns = listings.flatMap(({ onDemandSession }) => onDemandSession?.campaigns ?? []);
    const isRunning = runningCampaigns.some((campaign) => campaign.campaignid === campaignid);
    return context.json({ result: isRunning ? campaignResults.booked : campaignResults.notRunning });
  });

  addOnDemandControl(sandbox);

  const { account, own: record } = sandbox.getFeature(samplePatientFeature).family;
  // `add` creates no bill and sends no socket event, unlike `reserve`. The given `status` and
  // `requestedAt` replace the defaults, and a rejected request isn't open, so it never expires.
  requestStore.add({
    accountid: account.id,
    doctor: record.doctor,
    patient: record.patient,
    campaignid: 'ondemandvideoconsult-internal',
    reason: 'Dizzy since this morning',
    fee: { subtotal: 800, service_charge: 50 },
    requestedAt: sandbox.clock.now() - 2 * dayMs,
    status: 'reject',
    rejectreason: 'I was called to an emergency at the hospital.',
  });
}
