import type { Sandbox } from '../sandbox.ts';

/** The app's page in the store, which names the newest build. */
export function store(sandbox: Sandbox) {
  let listed = '9.15.1';
  sandbox
    .host('site')
    .get('/store/apps/details', (call) =>
      call.html(`<!doctype html><title>Tessaline</title><h1>Tessaline</h1><script>[[["${listed}"]]]</script>`),
    );
  sandbox.control.post('/store', async (call) => {
    listed = (await call.req.json<{ version: string }>()).version;
    return call.json({});
  });
}
