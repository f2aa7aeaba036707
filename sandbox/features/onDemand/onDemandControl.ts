/*
 * Plays the doctor's part, and the passing of time, for on-demand requests. A table of actions is
 * turned into POST endpoints that check the request's status, change the request through the store
 * and return it formatted. A section of the control page lists the requests of an account with
 * buttons that post to these endpoints, so the paths and statuses of both have to match.
 */
import type { Button } from '../../control/Control.ts';
import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { type OnDemandRequest, onDemandStoreFeature } from './onDemandRequests.ts';

type RequestAction = {
  /**
   * Becomes the last part of the endpoint's path, which `createButtons` repeats.
   */
  name: string;
  description: string;
  /** The statuses in which the action is possible. */
  statuses: OnDemandRequest['status'][];
  run: (request: OnDemandRequest, reason: string) => void;
};

/** Adds the /control endpoints that let the doctor accept or decline a request, or let the request expire. */
export function addOnDemandControl(sandbox: Sandbox) {
  const { control } = sandbox;
  const requestStore = sandbox.getFeature(onDemandStoreFeature);

  const actions: RequestAction[] = [
    {
      name: 'accept',
      description: 'The doctor accepts a paid request. The patient gets a patient record.',
      statuses: ['forapproval'],
      run: requestStore.accept,
    },
    {
      name: 'decline',
      description: 'The doctor declines a paid request, with a `reason`.',
      statuses: ['forapproval'],
      run(request, reason) {
        // Set before the status changes, because `changeStatus` notifies the patient's app at
        // once.
        request.rejectreason = reason;
        requestStore.changeStatus(request, 'reject');
      },
    },
    {
      name: 'expire',
      description: 'The time for the payment or for the doctor’s response is over.',
      statuses: ['payment', 'forapproval'],
      run: requestStore.expire,
    },
  ];
  for (const { name, description, statuses, run } of actions)
    control.post(`/ondemand/:id/${name}`, description, async (context) => {
      const { reason } = await parseTexts(context, 'reason');
      // `getAll` ends overdue requests first. If the patient paid 11 minutes ago, the limit of 10
      // minutes is over, the status becomes "autocancel", and accepting fails with 409.
      const request = requestStore.getAll().find(({ id }) => id === context.req.param('id'));
      if (!request) throw httpError(404, 'There is no such request.');
      if (!statuses.includes(request.status))
        throw httpError(409, `This is not possible while the status is "${request.status}".`);
      run(request, reason);
      return context.json(requestStore.format(request));
    });

  const createButtons = ({ id, status, record }: OnDemandRequest): Button[] => {
    // Serves both waiting times: `expire` chooses "autocancel" if the request is paid, and
    // "paymentexpire" otherwise.
    const expireButton = { label: 'End the time limit', postPath: `/ondemand/${id}/expire` };
    // The bill's id must be built as in `reserve`.
    if (status === 'payment') return [{ label: 'Pay', postPath: `/payments/bill-${id}/pay` }, expireButton];
    if (status === 'forapproval') {
      const reason = 'I am with another patient.';
      return [
        { label: 'Accept', postPath: `/ondemand/${id}/accept` },
        { label: 'Decline', postPath: `/ondemand/${id}/decline`, editableFields: { reason } },
        expireButton,
      ];
    }
    // Only accepting sets `record`, so declined, cancelled and expired requests get no buttons.
    if (!record) return [];
    return [{ label: 'Doctor’s page', url: `${sandbox.getOrigin('site')}/consulting-room?token=${record.token}` }];
  };
  control.addSection('On-demand consultations (doctors go on duty under “Doctor directory”)', ({ account }) =>
    requestStore.findByAccount(account).map((request) => ({
      text: `${request.patient.firstname} at Dr. ${request.doctor.name}: ${request.status}`,
      buttons: createButtons(request),
    })),
  );
}
