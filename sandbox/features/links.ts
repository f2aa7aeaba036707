import { httpError } from '../errorResponses.ts';
import { parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

/** Short links: each leads on to the address that a test, or another feature, has given it. */
export function links(sandbox: Sandbox) {
  const targets = new Map<string, string | (() => string)>();
  /** Samples are made before the sandbox knows its port, so they give a function in place of the address. */
  const add = (code: string, target: string | (() => string)) => {
    targets.set(code, target);
    return `${sandbox.origin('go')}/${code}`;
  };

  sandbox.host('go').get('/:code', (call) => {
    const target = targets.get(call.req.param('code'));
    return target ? call.redirect(typeof target === 'string' ? target : target()) : call.notFound();
  });
  sandbox.control.post('/links', 'Makes a short link with this `code` that leads to `target`.', async (call) => {
    const { code, target } = await parseTexts(call, 'code', 'target');
    if (!code || !target) throw httpError(400, 'A link needs a code and a target.');
    return call.json({ link: add(code, target) });
  });
  return { add };
}
