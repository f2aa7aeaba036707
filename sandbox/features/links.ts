import { httpError } from '../errorResponses.ts';
import { parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

/** Short links, which redirect to other URLs. */
export function links(sandbox: Sandbox) {
  const targets = new Map<string, () => string>();
  /** Adds a short link and returns its URL. `getTarget` runs when the link is opened, because the sandbox's port is unknown before it starts. */
  const addLink = (code: string, getTarget: () => string) => {
    targets.set(code, getTarget);
    return `${sandbox.origin('go')}/${code}`;
  };

  sandbox.host('go').get('/:code', (context) => {
    const getTarget = targets.get(context.req.param('code'));
    return getTarget ? context.redirect(getTarget()) : context.notFound();
  });
  sandbox.control.post(
    '/links',
    'Creates a short link with this `code` that leads to the URL `target`.',
    async (context) => {
      const { code, target } = await parseTexts(context, 'code', 'target');
      if (!code || !target) throw httpError(400, 'A link needs a code and a target.');
      return context.json({ link: addLink(code, () => target) });
    },
  );
  return { addLink };
}
