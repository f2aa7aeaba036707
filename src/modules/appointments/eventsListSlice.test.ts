import { EventsList, eventsListReducer } from './eventsListSlice';

it('takes over all lists of a record, or those that are named, and when they came in', () => {
  const visit = { requestid: 'r1' };
  const all = eventsListReducer(undefined, EventsList.addToAll('A', visit, [], [visit], [visit]));
  expect(all).toMatchObject({ now: { A: visit }, pending: { A: [visit] }, denied: { A: [visit] } });
  expect(all.lastUpdated.A).toEqual(expect.any(String));

  const later = eventsListReducer(all, EventsList.addToAll2('A', { pending: [] }, 'later'));
  expect(later).toEqual({ ...all, pending: { A: [] }, lastUpdated: { A: 'later' } });
  expect(eventsListReducer(later, EventsList.addToAll('A', visit)).denied.A).toBeUndefined();
});
