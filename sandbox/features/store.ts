import { httpError } from '../errorResponses.ts';
import { parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

/** The app's page in the store, which names the newest build. */
export function store(sandbox: Sandbox) {
  let listed = '9.15.1';
  sandbox
    .host('site')
    .get('/store/apps/details', (call) =>
      call.html(`<!doctype html><title>Tessaline</title><h1>Tessaline</h1><script>[[["${listed}"]]]</script>`),
    );
  sandbox.control.post('/store', 'The store lists this `version` of the app, as in "9.16.0".', async (call) => {
    const { version } = await parseTexts(call, 'version');
    if (!/^\d+(\.\d+)*$/.test(version)) throw httpError(400, 'The version must be numbers with dots between them.');
    listed = version;
    return call.json({});
  });
}
