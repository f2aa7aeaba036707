import { laboratoryBranches, partners as partnerList, pharmacyBranches } from '../samples/partners.ts';
import type { Sandbox } from '../sandbox.ts';

/** Pharmacies, laboratories and insurers, with the branches of the chains. */
export function partners(sandbox: Sandbox) {
  const routes = sandbox.host('api').basePath('/api/partners');
  routes.get('/', (call) => call.json({ result: 1, partners: partnerList }));
  routes.get('/devudor/branches', (call) => call.json(pharmacyBranches));
  routes.get('/variro/branches', (call) => call.json(laboratoryBranches));
}
