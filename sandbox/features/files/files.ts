import { createHmac, randomBytes } from 'node:crypto';
import { fileURLToPath } from 'node:url';
import { serveStatic } from '@hono/node-server/serve-static';
import type { Context } from 'hono';

import { toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { FileStore, type StoredFile } from './FileStore.ts';

/** A signed URL contains either its expiry time, or its lifetime and the time of the signature. */
type ExpiryFormat = 'expiry time' | 'lifetime';

/** Adds the file host. Stored files need a signed URL. Files in the folder "samples" are public. */
export function fileFeature(sandbox: Sandbox) {
  const fileStore = new FileStore();
  const secretKey = randomBytes(16);
  const createSignature = (uploadid: string, expiryUnixTime: number) =>
    createHmac('sha256', secretKey).update(`${uploadid} ${expiryUnixTime}`).digest('hex').slice(0, 32);
  let lifetimeSeconds = 900;

  const routes = sandbox.host('files');
  routes.get('/samples/*', serveStatic({ root: fileURLToPath(new URL('../..', import.meta.url)) }));
  routes.get('/stored/:name', async (context) => {
    if (context.req.header('authorization')) return context.text('A signed address takes no other credential.', 400);
    const [, uploadid] = context.req.param('name').split('_');
    const file = fileStore.find(uploadid);
    const { expiryUnixTime, signature } = parseSignedQuery(context);
    if (!file || signature !== createSignature(file.uploadid, expiryUnixTime))
      return context.text('The signature does not match.', 403);
    if (sandbox.clock.now() >= expiryUnixTime * 1000) return context.text('This address has expired.', 403);
    return respondWithFile(context, file);
  });

  sandbox.control.post(
    '/files/life',
    'Sets the lifetime of new signed file URLs to this number of `seconds`.',
    async (context) => {
      const { seconds } = await parseBody(context);
      if (!Number.isInteger(seconds)) throw httpError(400, 'The seconds must be a whole number.');
      lifetimeSeconds = seconds as number;
      return context.json({});
    },
  );
  sandbox.control.addSection('File host', () => [
    {
      text: `Signed URLs expire after ${lifetimeSeconds} seconds`,
      buttons: [{ label: 'Change', postPath: '/files/life', editableFields: { seconds: 20 } }],
    },
  ]);

  return {
    fileStore,
    getSampleURL: (filename: string) => `${sandbox.getOrigin('files')}/samples/${filename}`,
    createSignedURL({ uploadid }: StoredFile, expiryFormat: ExpiryFormat = 'lifetime'): string {
      const nowSeconds = Math.floor(sandbox.clock.now() / 1000);
      const expiryUnixTime = nowSeconds + lifetimeSeconds;
      const signature = createSignature(uploadid, expiryUnixTime);
      const signedAt = toISO(nowSeconds * 1000).replace(/[-:]|\.000/g, '');
      const query =
        expiryFormat === 'lifetime'
          ? `X-Amz-Date=${signedAt}&X-Amz-Expires=${lifetimeSeconds}&X-Amz-Signature=${signature}`
          : `Expires=${expiryUnixTime}&Signature=${signature}`;
      // The upload id must come after "_", because the app reads it from there.
      return `${sandbox.getOrigin('files')}/stored/1_${uploadid}?${query}`;
    },
  };
}

/** Reads the signature and the expiry time from a signed URL. The URL has one of the two formats in `ExpiryFormat`. */
function parseSignedQuery(context: Context) {
  const query = context.req.query();
  if (query.Expires) return { expiryUnixTime: Number(query.Expires), signature: query.Signature };
  // Converts "20260301T013000Z" to "2026-03-01T01:30:00Z".
  const signedAt = query['X-Amz-Date']?.replace(/^(\d{4})(\d\d)(\d\d)T(\d\d)(\d\d)(\d\dZ)$/, '$1-$2-$3T$4:$5:$6') ?? '';
  const signedAtUnixTime = Date.parse(signedAt) / 1000;
  const lifetimeSeconds = Number(query['X-Amz-Expires']);
  return { expiryUnixTime: signedAtUnixTime + lifetimeSeconds, signature: query['X-Amz-Signature'] };
}

/** Responds with the whole file, or with the byte range that a video player requests. */
async function respondWithFile(context: Context, { readContent, mimetype }: StoredFile) {
  const bytes = await readContent();
  const headers = { 'Content-Type': mimetype, 'X-Content-Type-Options': 'nosniff', 'Accept-Ranges': 'bytes' };
  const requestedRange = /^bytes=(\d+)-(\d*)$/.exec(context.req.header('range') ?? '');
  if (!requestedRange) return context.body(bytes, 200, headers);

  // The range "bytes=500-" has no end, and continues until the end of the file.
  const [, rangeStart, rangeEnd] = requestedRange;
  const firstByte = Number(rangeStart);
  const lastByteOfFile = bytes.length - 1;
  const lastByte = rangeEnd ? Math.min(Number(rangeEnd), lastByteOfFile) : lastByteOfFile;
  if (firstByte > lastByte) return context.body(null, 416);
  const contentRange = `bytes ${firstByte}-${lastByte}/${bytes.length}`;
  return context.body(bytes.subarray(firstByte, lastByte + 1), 206, { ...headers, 'Content-Range': contentRange });
}
