import { createHmac, randomBytes } from 'node:crypto';
import { fileURLToPath } from 'node:url';
import { serveStatic } from '@hono/node-server/serve-static';
import type { Context } from 'hono';

import { toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { FileStore, type StoredFile } from './FileStore.ts';

/** An address tells its end in one of two ways: as a moment, or as a life from when it was signed. */
type Form = 'moment' | 'life';

/** The file host. It gives a stored file to whoever has a signed address, and the folder "samples" to everybody. */
export function files(sandbox: Sandbox) {
  const store = new FileStore();
  const key = randomBytes(16);
  const signatureOf = (uploadid: string, end: number) =>
    createHmac('sha256', key).update(`${uploadid} ${end}`).digest('hex').slice(0, 32);
  let life = 900;

  const host = sandbox.host('files');
  host.get('/samples/*', serveStatic({ root: fileURLToPath(new URL('../..', import.meta.url)) }));
  host.get('/stored/:name', async (call) => {
    if (call.req.header('authorization')) return call.text('A signed address takes no other credential.', 400);
    const file = store.find(call.req.param('name').split('_')[1]);
    const { end, signature } = readSignature(call);
    if (!file || signature !== signatureOf(file.uploadid, end)) return call.text('The signature does not match.', 403);
    if (sandbox.clock.now() >= end * 1000) return call.text('This address has expired.', 403);
    return serve(call, file);
  });

  sandbox.control.post(
    '/files/life',
    'Addresses of files that are signed from now on last so many `seconds`.',
    async (call) => {
      const { seconds } = await parseBody(call);
      if (!Number.isInteger(seconds)) throw httpError(400, 'The seconds must be a whole number.');
      life = seconds as number;
      return call.json({});
    },
  );
  sandbox.control.section('File host', () => [
    {
      text: `A signed address lasts ${life} seconds`,
      buttons: [{ label: 'Change', post: '/files/life', fields: { seconds: 20 } }],
    },
  ]);

  return {
    store,
    /** The address of a sample file that is open to everybody, such as "photo.jpg". */
    sample: (name: string) => `${sandbox.origin('files')}/samples/${name}`,
    /** An address of a stored file that works for a while. */
    sign({ uploadid }: StoredFile, form: Form = 'life'): string {
      const now = Math.floor(sandbox.clock.now() / 1000);
      const signature = signatureOf(uploadid, now + life);
      const signedAt = toISO(now * 1000).replace(/[-:]|\.000/g, '');
      const query =
        form === 'life'
          ? `X-Amz-Date=${signedAt}&X-Amz-Expires=${life}&X-Amz-Signature=${signature}`
          : `Expires=${now + life}&Signature=${signature}`;
      return `${sandbox.origin('files')}/stored/1_${uploadid}?${query}`;
    },
  };
}

function readSignature(call: Context) {
  const query = call.req.query();
  if (query.Expires) return { end: Number(query.Expires), signature: query.Signature };
  const signedAt = query['X-Amz-Date']?.replace(/^(....)(..)(..T..)(..)/, '$1-$2-$3:$4:') ?? '';
  return { end: Date.parse(signedAt) / 1000 + Number(query['X-Amz-Expires']), signature: query['X-Amz-Signature'] };
}

/** Video players ask for a part at a time. */
async function serve(call: Context, { content, mimetype }: StoredFile) {
  const bytes = await content();
  const headers = { 'Content-Type': mimetype, 'X-Content-Type-Options': 'nosniff', 'Accept-Ranges': 'bytes' };
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(call.req.header('range') ?? '') ?? [];
  if (!from) return call.body(bytes, 200, headers);
  const last = Math.min(to ? Number(to) : bytes.length, bytes.length - 1);
  if (Number(from) > last) return call.body(null, 416);
  const range = `bytes ${from}-${last}/${bytes.length}`;
  return call.body(bytes.subarray(Number(from), last + 1), 206, { ...headers, 'Content-Range': range });
}
