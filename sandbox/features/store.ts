import { httpError } from '../errorResponses.ts';
import { parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

/**
 * Adds the app's page in the app store. To find the newest version, the app searches this page for a version in three
 * pairs of brackets.
 */
export function storePageFeature(sandbox: Sandbox) {
  let newestVersion = '9.15.1';
  sandbox
    .host('site')
    .get('/store/apps/details', (context) =>
      context.html(
        `<!doctype html><title>Tessaline</title><h1>Tessaline</h1><script>[[["${newestVersion}"]]]</script>`,
      ),
    );
  sandbox.control.post(
    '/store',
    'Sets the `version` of the app that is in the store, such as "9.16.0".',
    async (context) => {
      const { version } = await parseTexts(context, 'version');
      const isValid = /^\d+(\.\d+)*$/.test(version);
      if (!isValid) throw httpError(400, 'The version must consist of numbers and dots.');
      newestVersion = version;
      return context.json({});
    },
  );
}
