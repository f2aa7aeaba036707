import { EventsList, eventsListReducer } from './eventsListSlice';

it('replaces all or some lists of a patient record, and saves the time', () => {
  const appointment = { requestid: 'r1' };
  const state = eventsListReducer(undefined, EventsList.addToAll('A', appointment, [], [appointment], [appointment]));
  expect(state).toMatchObject({
    now: { A: appointment },
    pending: { A: [appointment] },
    denied: { A: [appointment] },
  });
  expect(state.lastUpdated.A).toEqual(expect.any(String));

  const updatedState = eventsListReducer(state, EventsList.addToAll2('A', { pending: [] }, 'later'));
  expect(updatedState).toEqual({ ...state, pending: { A: [] }, lastUpdated: { A: 'later' } });
  expect(eventsListReducer(updatedState, EventsList.addToAll('A', appointment)).denied.A).toBeUndefined();
});
