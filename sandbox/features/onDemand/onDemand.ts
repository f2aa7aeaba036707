import type { Context } from 'hono';

import type { Button } from '../../control/Control.ts';
import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { personOf } from '../appointments/wish.ts';
import { directory } from '../directory/directory.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { isOpen, onDemandRequests, type Request } from './requests.ts';

/** Consultations right now: the patient reserves and pays, the doctor accepts or declines. */
export function onDemand(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const requests = sandbox.use(onDemandRequests);
  const api = sandbox.host('api').basePath('/api/ondemand');
  const own = (call: Context) => requests.ofAccount(sessions.require(call));

  api.get('/bookings', (call) => call.json({ result: 1, bookings: own(call).map(requests.shown) }));
  api.get('/details/:id', (call) => {
    const request = own(call).find(({ id }) => id === call.req.param('id'));
    return call.json(request ? { ...requests.shown(request), result: 1 } : { result: -9 });
  });

  api.post('/reserve', async (call) => {
    const wish = await parseTexts(call, 'usertag', 'campaignid', 'reservationtoken', 'reasonforvisit');
    const patient = await personOf(call);
    if (own(call).some(isOpen)) return call.json({ result: -1 });
    const doctor = findDoctor(wish.usertag);
    const session = sandbox
      .use(directory)
      .listings()
      .find(({ usertag }) => usertag === wish.usertag)?.onDemandSession;
    const fee = session?.campaigns.find(({ campaignid }) => campaignid === wish.campaignid)?.services[0]?.fees[0];
    if (!doctor || !fee || session?.jwetoken !== wish.reservationtoken) return call.json({ result: -2 });
    const { campaignid, reasonforvisit: reason } = wish;
    const { id } = requests.reserve({ accountid: sessions.require(call).id, doctor, patient, campaignid, reason, fee });
    return call.json({ result: 1, id });
  });

  api.post('/bookings/cancel', async (call) => {
    const { id } = await parseTexts(call, 'id');
    const request = own(call).find((known) => known.id === id);
    if (!request || !isOpen(request)) return call.json({ result: request?.state === 'accept' ? -1 : -9 });
    requests.move(request, 'cancel');
    return call.json({ result: 1 });
  });

  // A wish for later reserves no doctor: it only has to name a campaign that runs.
  sandbox.host('api').post('/api/patient/campaignbook', async (call) => {
    sessions.require(call);
    const wish = await parseTexts(call, 'campaignid');
    const running = sandbox
      .use(directory)
      .listings()
      .flatMap(({ onDemandSession }) => onDemandSession?.campaigns ?? []);
    return call.json({ result: running.some(({ campaignid }) => campaignid === wish.campaignid) ? 1 : -2 });
  });

  onDemandControl(sandbox);

  const { account, own: record } = sandbox.use(samplePatients).family;
  requests.add({
    accountid: account.id,
    doctor: record.doctor,
    patient: record.patient,
    campaignid: 'ondemandvideoconsult-internal',
    reason: 'Dizzy since this morning',
    fee: { subtotal: 800, service_charge: 50 },
    asked: sandbox.clock.now() - 2 * 86_400_000,
    state: 'reject',
    rejectreason: 'I was called to an emergency at the hospital.',
  });
}

/** Be the doctor, or the clock. */
function onDemandControl(sandbox: Sandbox) {
  const { control } = sandbox;
  const requests = sandbox.use(onDemandRequests);
  const handle = (
    action: string,
    sentence: string,
    states: Request['state'][],
    act: (request: Request, reason: string) => void,
  ) =>
    control.post(`/ondemand/:id/${action}`, sentence, async (call) => {
      const { reason } = await parseTexts(call, 'reason');
      const request = requests.all().find(({ id }) => id === call.req.param('id'));
      if (!request) throw httpError(404, 'There is no such request.');
      if (!states.includes(request.state)) throw httpError(409, `That request is at "${request.state}".`);
      act(request, reason);
      return call.json(requests.shown(request));
    });

  handle(
    'accept',
    'The doctor accepts a paid request to consult now; the patient gets a record.',
    ['forapproval'],
    requests.accept,
  );
  handle('decline', 'The doctor declines it, with a `reason`.', ['forapproval'], (request, reason) => {
    request.rejectreason = reason;
    requests.move(request, 'reject');
  });
  handle('expire', 'Its time to pay or to answer runs out.', ['payment', 'forapproval'], (request) =>
    requests.move(request, request.paid ? 'autocancel' : 'paymentexpire'),
  );

  const buttonsFor = ({ id, state, record }: Request): Button[] => {
    const expire = { label: 'Let the time run out', post: `/ondemand/${id}/expire` };
    if (state === 'payment') return [{ label: 'Pay', post: `/payments/bill-${id}/pay` }, expire];
    if (state === 'forapproval') {
      const decline = {
        label: 'Decline',
        post: `/ondemand/${id}/decline`,
        fields: { reason: 'I am with another patient.' },
      };
      return [{ label: 'Accept', post: `/ondemand/${id}/accept` }, decline, expire];
    }
    return record
      ? [{ label: 'Doctor’s page', open: `${sandbox.origin('site')}/consulting-room?token=${record.token}` }]
      : [];
  };
  control.section('Consult now (doctors go on duty under “Doctor directory”)', ({ account }) =>
    requests.ofAccount(account).map((request) => ({
      text: `${request.patient.firstname} at Dr. ${request.doctor.name}: ${request.state}`,
      buttons: buttonsFor(request),
    })),
  );
}
