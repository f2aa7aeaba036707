import type { Context } from 'hono';

import { httpError } from '../errorResponses.ts';
import { formatPhilippineDay, toInstant } from '../philippineDays.ts';
import { parseBody } from '../requestBody.ts';
import { laboratoryBranches, partners as partnerList, pharmacyBranches } from '../samples/partners.ts';
import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';

/** Pharmacies, laboratories and insurers, with the branches of the chains and the days on which they take no orders. */
export function partners(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { control } = sandbox;
  const list = structuredClone(partnerList);
  const find = (code: unknown) => list.find(({ partnercode }) => partnercode === code);
  const startOfDay = (daysOn = 0) => toInstant(formatPhilippineDay(sandbox.clock.now(), daysOn));
  const isBlocked = (code: string) => Boolean(find(code)?.blockeddates.includes(startOfDay()));

  find('medex_live')?.blockeddates.push(startOfDay(), startOfDay(1));
  for (const code of ['didazedizu', 'didazedizu2', 'vxhomeservicelabs']) find(code)?.blockeddates.push(startOfDay(45));

  const api = sandbox.host('api').basePath('/api');
  api.get('/partners', (call) => call.json({ result: 1, partners: list }));
  api.get('/partners/devudor/branches', (call) => call.json(pharmacyBranches));
  api.get('/partners/variro/branches', (call) => call.json(laboratoryBranches));
  api.get('/medicine/partners', (call) => {
    sessions.require(call);
    const { type = 'medicine', offset } = call.req.query();
    const found = list.filter(({ partnertype }) => partnertype === type);
    return call.json({ result: 1, partners: found.slice(Number(offset) || 0) });
  });

  const partnerIn = (call: Context) => {
    const partner = find(call.req.param('code'));
    if (!partner) throw httpError(404, 'There is no such partner.');
    return partner;
  };
  control.post(
    '/partners/:code/blocked',
    'A partner takes no orders today, or so many days on: `inDays`.',
    async (call) => {
      const partner = partnerIn(call);
      const inDays = Number((await parseBody(call)).inDays ?? 0);
      if (!Number.isInteger(inDays)) throw httpError(400, '`inDays` is a whole number.');
      partner.blockeddates = [...new Set([...partner.blockeddates, startOfDay(inDays)])].sort();
      return call.json(partner.blockeddates);
    },
  );
  control.delete('/partners/:code/blocked', 'A partner takes orders on every day again.', (call) => {
    partnerIn(call).blockeddates = [];
    return call.json({});
  });
  control.section('Pharmacies and laboratories', () =>
    list
      .filter(({ partnertype }) => partnertype !== 'hmo')
      .map(({ name, partnercode }) => ({
        text: `${name} (${partnercode}): ${isBlocked(partnercode) ? 'takes no orders today' : 'open'}`,
        buttons: [
          { label: 'Block a day', post: `/partners/${partnercode}/blocked`, fields: { inDays: 0 } },
          { label: 'Open every day', delete: `/partners/${partnercode}/blocked` },
        ],
      })),
  );

  return { find, isBlocked };
}
