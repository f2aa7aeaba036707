import type { Sandbox } from '../sandbox.ts';

type Report = { kind: string; at: number; [field: string]: unknown };

/** Takes in the app's analytics, session analytics and crash reports, so that a test can read them. */
export function insight(sandbox: Sandbox) {
  let reports: Report[] = [];
  sandbox.host('insight').post('/:kind', async (call) => {
    reports.push({ ...(await call.req.json()), kind: call.req.param('kind'), at: sandbox.clock.now() });
    return call.json({});
  });
  sandbox.control.get('/insight', 'Lists the analytics events and crash reports that the app has sent.', (call) =>
    call.json(reports),
  );
  sandbox.control.delete('/insight', 'Forgets those reports.', (call) => {
    reports = [];
    return call.json({});
  });
}
