import type { ServerEvent } from '@/modules/realtime/events';

import type { Sandbox } from '../../sandbox.ts';
import { eventFilters, responseFilters } from './responseFilters.ts';

/**
 * Adds a mode in which responses and socket events lack all optional fields. The real back end can omit these fields,
 * so the app must work without them.
 */
export function minimalResponseFeature(sandbox: Sandbox) {
  const { control } = sandbox;
  let isOn = Boolean(process.env.MINIMAL);

  for (const [endpoint, filter] of Object.entries(responseFilters)) {
    const [hostName, method, path] = endpoint.split(' ') as ['api' | 'directory' | 'pay', string, string];
    const host = sandbox.host(hostName);
    host.use(`/api${path}`, async (context, next) => {
      await next();
      const isFiltered = isOn && context.req.method === method && context.res.ok;
      if (isFiltered) context.res = context.json(filter(await context.res.json()));
    });
    sandbox.onStart(() => {
      const hasRoute = host.routes.some((route) => route.method === method && route.path === `/api${path}`);
      if (!hasRoute) throw new Error(`There is a response filter for "${endpoint}", but no such route.`);
    });
  }

  control.post('/spare', 'Responses now only contain the fields that the real back end always sends.', (context) => {
    isOn = true;
    return context.json({});
  });
  control.delete('/spare', 'Responses contain all fields again.', (context) => {
    isOn = false;
    return context.json({});
  });
  control.addSection('Minimal responses', () => [
    isOn
      ? {
          text: 'Responses only contain the fields that the real back end always sends',
          buttons: [{ label: 'Send all fields', deletePath: '/spare' }],
        }
      : {
          text: 'Responses contain all fields',
          buttons: [{ label: 'Send only required fields', postPath: '/spare' }],
        },
  ]);

  return {
    minimizePayload: (event: string, payload: unknown) => {
      const filter = eventFilters[event as ServerEvent];
      return isOn && filter ? filter(payload) : payload;
    },
  };
}
