import type { Sandbox } from '../sandbox.ts';

type Report = { kind: string; at: number; [field: string]: unknown };

/** Adds the host that receives analytics events and crash reports. Tests read these reports through /control. */
export function insightFeature(sandbox: Sandbox) {
  let reports: Report[] = [];
  sandbox.host('insight').post('/:kind', async (context) => {
    const report = await context.req.json();
    reports.push({ ...report, kind: context.req.param('kind'), at: sandbox.clock.now() });
    return context.json({});
  });
  sandbox.control.get('/insight', 'Lists the received analytics events and crash reports.', (context) =>
    context.json(reports),
  );
  sandbox.control.delete('/insight', 'Deletes the received analytics events and crash reports.', (context) => {
    reports = [];
    return context.json({});
  });
}
