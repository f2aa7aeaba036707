import { query } from '@/core/requests/path';
import { readAs } from '@/core/requests/readAs';
import { _get, _post, type Reply } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { ENDPOINTS } from '../endpoints';
import { GrowthMilestones } from '../growthMilestonesSlice';
import { milestonesReply } from '../replies';
import { DisplayedAgeGroups } from './ageGroups';
import { milestonesOf } from './checklist';

/** What the server doesn't name is stored as not achieved, so that the store tells which groups have arrived. */
function keep(reply: Reply, months: number, token: string, sent: Record<string, number> = {}) {
  const { milestones } = readAs(milestonesReply)(reply);
  const group = DisplayedAgeGroups.find(({ numberOfMonths }) => numberOfMonths === months);
  const unnamed = (group ? milestonesOf(group.id) : []).map(({ id }) => [id, { value: sent[id] ?? 0 }]);
  const value = { ...Object.fromEntries(unnamed), ...milestones?.milestones };
  store.dispatch(GrowthMilestones.updateProfileMilestones({ key: token, value }));
}

/** Never fails: `isGroupKnown` tells whether the answers are there. */
export const getProfileMilestonesByMonth = (months: number, token: string): Promise<void> =>
  _get(ENDPOINTS.milestones(months) + query({ token }))
    .then((reply) => keep(reply, months, token))
    .catch(() => {});

export async function postProfileMilestonesByMonth(months: number, token: string, milestones: Record<string, number>) {
  keep(await _post(ENDPOINTS.milestones(months), undefined, { token, milestones }), months, token, milestones);
}
