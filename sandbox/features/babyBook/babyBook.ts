/*
 * Serves the baby book API to parents and gives testers controls to set up and inspect the same
 * data. Both sides work on the child objects of the shared child store. Parent requests that name
 * a child pass `requireChild`, which demands an admitted child of the signed-in account, while
 * control requests use `getChildFromPath`, which needs only an existing record. Growth, vaccine
 * and visit endpoints are added to the same API by their own functions.
 */
import { toISO } from '../../clock.ts';
import type { Row } from '../../control/Control.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { pushFeature } from '../push/push.ts';
import { recordStoreFeature } from '../records/RecordStore.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import {
  type Child,
  childStoreFeature,
  createEmptyHealthData,
  respondRejected,
  respondWithData,
} from './childStore.ts';
import { addGrowthRoutes } from './growth.ts';
import { questionnaireFeature } from './questionnaires.ts';
import { addSamples } from './samples.ts';
import { addVaccineRoutes } from './vaccines.ts';
import { addVisitRoutes } from './visits.ts';

/** Returns the age group with which milestone ids start, such as "_4mo" or "_3y". */
const getAgeGroup = (months: number) => (months < 36 ? `_${months}mo` : `_${months / 12}y`);

/**
 * Adds the endpoints for baby books. These are health records of small children, to which both doctors and parents add
 * data.
 */
export function babyBookFeature(sandbox: Sandbox) {
  const { getChildFromPath, getOrCreateChild, requireChild } = sandbox.getFeature(childStoreFeature);
  const { accountStore, sessions } = sandbox.getFeature(accountFeature);
  const { control, clock } = sandbox;
  const api = sandbox.host('api').basePath('/api/babybook');
  // One list for all children. Each entry carries the token of its record, by which the control
  // endpoint picks out those of one child.
  const parentMessages: Record<string, unknown>[] = [];

  addGrowthRoutes(api, sandbox);
  addVaccineRoutes(api, sandbox);
  addVisitRoutes(api, sandbox);
  sandbox.getFeature(questionnaireFeature);
  sandbox.getFeature(samplePatientFeature).forEachFamily((family) => addSamples(sandbox, family));

  api.get('/tokens', (context) => {
    const patientRecords = sandbox.getFeature(recordStoreFeature).findClaimedBy(sessions.requireAccount(context));
    // A record seen for the first time gets an entry with `admitted: false` here, so it is
    // filtered out.
    const recordsWithBabyBook = patientRecords.filter((patientRecord) => getOrCreateChild(patientRecord).admitted);
    return respondWithData(
      context,
      recordsWithBabyBook.map(({ token }) => token),
    );
  });

  // The unit ends the prefix, so "_1mo" doesn't also match ids that start with "_12mo".
  const getMilestones = ({ milestones }: Child, ageGroup: string) =>
    Object.entries(milestones).filter(([id]) => id.startsWith(ageGroup));
  // The milestones are nested twice and there is no `data` field, unlike in `respondWithData`.
  const createMilestonesResponse = (milestones: [id: string, value: unknown][]) => ({
    result: 1,
    milestones: { milestones: Object.fromEntries(milestones) },
  });
  // GET returns each milestone as a number, but POST returns each milestone as an object with a `value`. The app must
  // read both formats.
  api.get('/milestones/:months', (context) => {
    // 24 months gives "_24mo", but 36 gives "_3y", because ids count in years from there on.
    const ageGroup = getAgeGroup(Number(context.req.param('months')));
    const milestones = getMilestones(requireChild(context), ageGroup);
    const valuesByID = milestones.map(([id, { value }]): [string, number] => [id, value]);
    return context.json(createMilestonesResponse(valuesByID));
  });
  api.post('/milestones/:months', async (context) => {
    const { token, milestones } = await parseBody(context);
    // The token comes from the body here; without this argument `requireChild` would read it from
    // the query.
    const child = requireChild(context, token);
    const ageGroup = getAgeGroup(Number(context.req.param('months')));
    // The spread turns missing milestones into an empty object. Such a request changes nothing and
    // gets the current milestones.
    const newMilestones = Object.entries<unknown>({ ...(milestones as object) });
    // Checks all entries before the first is stored, so one wrong id or value leaves the child
    // unchanged.
    const areMilestonesValid = newMilestones.every(
      ([id, value]) => id.startsWith(ageGroup) && (value === 0 || value === 1),
    );
    if (!areMilestonesValid) return respondRejected(context);
    // Overwrites the milestones that were sent and keeps the others. A 0 is stored too, as {
    // value: 0 }.
    for (const [id, value] of newMilestones) child.milestones[id] = { value: Number(value) };
    // Read after the update, so the response covers the whole age group and not just the
    // milestones that were sent.
    return context.json(createMilestonesResponse(getMilestones(child, ageGroup)));
  });

  api.post('/patient/requestdata', async (context) => {
    const { token, type } = await parseBody(context);
    // Called for its check alone: it throws if the account has no such baby book, before anything
    // is recorded.
    requireChild(context, token);
    if (type !== 'vital' && type !== 'immunization') return respondRejected(context);
    parentMessages.push({ token, type });
    // Uses the clock of the sandbox, so the date follows the simulated time.
    return respondWithData(context, { type, daterequested: toISO(clock.now()) });
  });
  api.post('/feedback', async (context) => {
    const feedback = await parseBody(context);
    requireChild(context, feedback.token);
    // A rating of 0 passes, but the text "5" doesn't. `mentionedToDoctor` needs a value that isn't
    // empty, 0 or false.
    if (typeof feedback.rating !== 'number' || !feedback.mentionedToDoctor) return respondRejected(context);
    // Keeps the whole body, including the token that the control endpoint filters by.
    parentMessages.push(feedback);
    return respondWithData(context);
  });

  control.get(
    '/babybook/:token',
    'Returns a child’s health data. `heard` contains the parents’ feedback and requests for data.',
    (context) => {
      // Takes the patient record out of the response, but its token is still needed to find the
      // messages.
      const { patientRecord, ...healthData } = getChildFromPath(context);
      const messagesOfChild = parentMessages.filter(({ token }) => token === patientRecord.token);
      return context.json({ ...healthData, heard: messagesOfChild });
    },
  );
  control.post(
    '/babybook/:token/admitted',
    'Gives the child a baby book, or takes it away with `admitted: false`.',
    async (context) => {
      const child = getChildFromPath(context);
      const { admitted } = await parseBody(context);
      // Only an explicit false takes the book away, so an empty body gives one. The health data
      // stays either way and is visible again once the book is given back.
      child.admitted = admitted !== false;
      return context.json({});
    },
  );
  control.post('/babybook/:token/clear', 'Deletes a child’s measurements, doses, visits and milestones.', (context) => {
    // Changes the stored object in place, so the map keeps pointing to it. The empty data has no
    // `patientRecord` or `admitted`, so both survive, as do the parents' messages.
    Object.assign(getChildFromPath(context), createEmptyHealthData());
    return context.json({});
  });
  control.post(
    '/babybook/:token/notify',
    'Notifies the parents that the summary of a visit is ready or, with `milestone: true`, that there are new milestones.',
    async (context) => {
      const { token, claimedBy, patient } = getChildFromPath(context).patientRecord;
      const { milestone: isAboutMilestones } = await parseBody(context);
      const title = `${patient.firstname}’s Baby Book`;
      const message = isAboutMilestones
        ? {
            notification: { title, body: 'There are new milestones to look out for.' },
            data: { type: 'babybook-newmilestone', token },
          }
        : {
            notification: { title, body: 'The summary of the visit is ready.' },
            data: { type: 'babybook-visitsummary', token },
          };
      // Collects the devices of every account that has claimed the record. An account that can't
      // be found adds none.
      const devices = [...claimedBy].flatMap((accountID) => [...(accountStore.find(accountID)?.devices ?? [])]);
      sandbox.getFeature(pushFeature).send(message, devices);
      return context.json({});
    },
  );

  control.addSection('Baby books', ({ babies }) =>
    babies.map((patientRecord): Row => {
      const path = `/babybook/${patientRecord.token}`;
      const { patient, doctor } = patientRecord;
      // Decides the last button: for an admitted child it offers to take the book away and posts
      // `admitted: false`, otherwise the reverse.
      const { admitted } = getOrCreateChild(patientRecord);
      return {
        text: `${patient.firstname}, born ${patient.birthdate}, at Dr. ${doctor.name}`,
        buttons: [
          { label: 'Measure', postPath: `${path}/measurements`, editableFields: { height: '0.88', weight: '12.4' } },
          { label: 'Vaccinate', postPath: `${path}/doses`, editableFields: { vaccine: 'PCV', day: '' } },
          { label: 'Send questionnaire', postPath: `${path}/questionnaire`, editableFields: { version: 2 } },
          {
            label: 'Send questionnaire for preschoolers',
            postPath: `${path}/questionnaire`,
            fixedFields: { agegroup: 'early-childhood' },
          },
          { label: 'Notify about a summary', postPath: `${path}/notify` },
          { label: 'Notify about milestones', postPath: `${path}/notify`, fixedFields: { milestone: true } },
          { label: 'Delete all data', postPath: `${path}/clear` },
          {
            label: admitted ? 'Take the baby book away' : 'Give a baby book',
            postPath: `${path}/admitted`,
            fixedFields: { admitted: !admitted },
          },
        ],
      };
    }),
  );
}
