import { createReadGuard } from '@/core/reading/createReadGuard';
import { retryWithTimeout } from '@/core/reading/retry';
import { query } from '@/core/requests/path';
import { _get, _post, type ApiResponse } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';

import { ENDPOINTS } from '../endpoints';
import { GrowthMilestones } from '../growthMilestonesSlice';
import { milestonesResponseSchema } from '../schemas';
import { DisplayedAgeGroups } from './ageGroups';
import { getMilestones } from './checklist';

type Values = Record<string, number>;

const answers = createReadGuard();

const milestonesAt = (months: number) => {
  const group = DisplayedAgeGroups.find(({ numberOfMonths }) => numberOfMonths === months);
  return group ? getMilestones(group.id) : [];
};

/** What the server doesn't name is stored as not achieved, so that the store tells which groups have arrived. */
function keep(reply: ApiResponse, months: number, token: string, sent: Values = {}) {
  const { milestones } = parseAs(milestonesResponseSchema)(reply);
  const unnamed = milestonesAt(months).map(({ id }) => [id, { value: sent[id] ?? 0 }]);
  const value = { ...Object.fromEntries(unnamed), ...milestones?.milestones };
  store.dispatch(GrowthMilestones.updateProfileMilestones({ key: token, value }));
}

export async function getProfileMilestonesByMonth(months: number, token: string): Promise<void> {
  keep(await answers.read(() => _get(ENDPOINTS.milestones(months) + query({ token }))), months, token);
}

/** Saves the changes, and gives the whole group as it was sent: with what the other parent has ticked meanwhile. */
export async function postProfileMilestonesByMonth(months: number, token: string, changes: Values): Promise<Values> {
  await retryWithTimeout(() => getProfileMilestonesByMonth(months, token));
  const stored = store.getState().GrowthMilestones[token];
  const known = milestonesAt(months).map(({ id }) => [id, stored?.[id]?.value ?? 0]);
  const milestones: Values = { ...Object.fromEntries(known), ...changes };
  const sending = _post(ENDPOINTS.milestones(months), undefined, { token, milestones });
  const saving = sending.finally(answers.invalidate).then((reply) => {
    keep(reply, months, token, milestones);
    return true;
  });
  await verifyOnFailure(saving, async () => {
    await getProfileMilestonesByMonth(months, token);
    const saved = store.getState().GrowthMilestones[token];
    return Object.entries(changes).every(([id, value]) => saved?.[id]?.value === value);
  });
  return milestones;
}
