import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';

const samplePoints = 250;

/** An account's loyalty points. */
export function wallet(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const points = new Map<string, number>();
  const pointsOf = ({ id }: { id: string }) => points.get(id) ?? samplePoints;

  sandbox
    .host('api')
    .get('/api/wallet/account', (call) =>
      call.json({ result: 1, data: { loyaltypoints: pointsOf(sessions.require(call)) } }),
    );
  return { points, pointsOf };
}
