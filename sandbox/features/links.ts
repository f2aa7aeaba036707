import { httpError } from '../errorResponses.ts';
import { parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

/** Adds short links, which redirect to other URLs. */
export function shortLinkFeature(sandbox: Sandbox) {
  /** Functions that return the target URL, by link code. */
  const targetGetters = new Map<string, () => string>();
  /**
   * Adds a short link and returns its URL. `getTarget` only runs when somebody opens the link, because the target URL
   * contains the sandbox's port, which is unknown until the sandbox starts.
   */
  const addLink = (linkCode: string, getTarget: () => string) => {
    targetGetters.set(linkCode, getTarget);
    return `${sandbox.getOrigin('go')}/${linkCode}`;
  };

  sandbox.host('go').get('/:code', (context) => {
    const getTarget = targetGetters.get(context.req.param('code'));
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
