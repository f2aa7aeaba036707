/*
 * Serves the partner list and the branches, and lets the control panel block or reopen days for a
 * partner. Everything works on one list that belongs to this sandbox, so a change from the panel
 * shows in the next response. Blocked days are stored as texts for the start of a Philippine day,
 * and other features can ask through the returned functions whether a partner is blocked today.
 */
import type { Context } from 'hono';

import { httpError } from '../errorResponses.ts';
import { dayToISO, formatPhilippineDay } from '../philippineDays.ts';
import { parseBody } from '../requestBody.ts';
import { laboratoryBranches, pharmacyBranches, partners as samplePartners } from '../samples/partners.ts';
import type { Sandbox } from '../sandbox.ts';
import { accountFeature } from './accounts/accounts.ts';

/**
 * Adds the endpoints for pharmacies, laboratories and insurers, with their branches and the days on which they take no
 * orders.
 */
export function partnerFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const { control } = sandbox;
  // The clone keeps changes to `blockeddates` out of the shared sample data.
  const partnerList = structuredClone(samplePartners);
  const findPartner = (partnerCode: unknown) => partnerList.find(({ partnercode }) => partnercode === partnerCode);
  // Both storing and checking blocked days must use this function, because the dates are compared
  // as exact texts.
  const getDayStart = (daysFromToday = 0) => dayToISO(formatPhilippineDay(sandbox.clock.now(), daysFromToday));
  const isBlockedToday = (partnerCode: string) =>
    Boolean(findPartner(partnerCode)?.blockeddates.includes(getDayStart()));

  // Blocks today and tomorrow, counted from the clock's time when the feature is set up.
  findPartner('medex_live')?.blockeddates.push(getDayStart(), getDayStart(1));
  for (const code of ['didazedizu', 'didazedizu2', 'vxhomeservicelabs'])
    findPartner(code)?.blockeddates.push(getDayStart(45));

  const api = sandbox.host('api').basePath('/api');
  api.get('/partners', (context) => context.json({ result: 1, partners: partnerList }));
  api.get('/partners/devudor/branches', (context) => context.json(pharmacyBranches));
  api.get('/partners/variro/branches', (context) => context.json(laboratoryBranches));
  api.get('/medicine/partners', (context) => {
    sessions.requireAccount(context);
    const { type = 'medicine', offset } = context.req.query();
    const partnersOfType = partnerList.filter(({ partnertype }) => partnertype === type);
    // A missing or non-numeric offset becomes 0, so the whole list is returned.
    return context.json({ result: 1, partners: partnersOfType.slice(Number(offset) || 0) });
  });

  const requirePartner = (context: Context) => {
    const partner = findPartner(context.req.param('code'));
    if (!partner) throw httpError(404, 'There is no such partner.');
    return partner;
  };
  control.post(
    '/partners/:code/blocked',
    'A partner takes no orders today, or on the day that is `inDays` days from today.',
    async (context) => {
      const partner = requirePartner(context);
      const { inDays } = await parseBody(context);
      // A missing `inDays` means today. The text "3" counts as 3, while 1.5 is refused below.
      const daysFromToday = Number(inDays ?? 0);
      if (!Number.isInteger(daysFromToday)) throw httpError(400, '`inDays` must be a whole number.');
      // The set keeps a day that is blocked twice from appearing twice.
      const blockedDates = new Set([...partner.blockeddates, getDayStart(daysFromToday)]);
      partner.blockeddates = [...blockedDates].sort();
      return context.json(partner.blockeddates);
    },
  );
  control.delete('/partners/:code/blocked', 'A partner takes orders on all days again.', (context) => {
    // The same partner object is in the list, so this also changes what the endpoints return.
    requirePartner(context).blockeddates = [];
    return context.json({});
  });
  control.addSection('Pharmacies and laboratories', () => {
    // Insurers are left out, because this section is about partners that take orders.
    const orderPartners = partnerList.filter(({ partnertype }) => partnertype !== 'hmo');
    return orderPartners.map(({ name, partnercode }) => ({
      text: `${name} (${partnercode}): ${isBlockedToday(partnercode) ? 'takes no orders today' : 'open'}`,
      buttons: [
        { label: 'Block a day', postPath: `/partners/${partnercode}/blocked`, editableFields: { inDays: 0 } },
        { label: 'Open on all days', deletePath: `/partners/${partnercode}/blocked` },
      ],
    }));
  });

  return { findPartner, isBlockedToday };
}
