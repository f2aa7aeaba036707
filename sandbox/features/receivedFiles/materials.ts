import type { Context } from 'hono';

import type { EducMaterial } from '@/modules/files/schemas';

import { day, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { files } from '../files/files.ts';
import { conversations } from '../messages/conversations.ts';
import { realtime } from '../realtime/realtime.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';

/** A material is either files, each under its name, or a text of the doctor's own. */
const library = {
  bloodPressure: {
    title: 'Living with high blood pressure',
    cover: 'cover.jpg',
    parts: { 'Guide #1.pdf': 'guide.pdf', 'Less salt.jpg': 'meals.jpg', 'Measuring in 0:06.mp4': 'measuring.mp4' },
    text: '',
  },
  salt: {
    title: 'Eating with less salt',
    cover: 'meals.jpg',
    parts: {},
    text: `<p>Most of the salt that we eat is in sauces and in ready-made food.</p>
<ul><li>Season with calamansi, garlic and ginger in place of patis.</li>
<li>Keep dried fish and instant noodles for rare days.</li>
<li>Fill half of your plate with vegetables and fruit.</li></ul>`,
  },
  sensor: {
    // The app knows the programme's material by this id.
    materialid: '9e037ef8-de98-4939-82ec-6d7dce14d60b',
    title: 'Your glucose sensor',
    cover: 'cover.jpg',
    parts: {},
    text: '<p>The sensor sits on the back of your upper arm for two weeks. Hold your phone to it for a reading.</p>',
  },
};

type Name = keyof typeof library;

/** Educational materials that doctors have shared. */
export function materials(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { store, sign } = sandbox.use(files);
  const shared: ReturnType<typeof copyFor>[] = [];

  const copyFor = (record: PatientRecord, name: Name, daysAgo: number) => {
    const { cover, parts, ...words } = library[name];
    const stored = (sample: string) => store.addSample(sample, { token: record.token });
    return {
      materialid: name as string,
      ...words,
      record,
      msgid: `${name}${record.token}`,
      dateshared: toISO(sandbox.clock.now() - daysAgo * day),
      cover: stored(cover),
      printed: stored('guide.pdf'),
      parts: new Map(Object.entries<string>(parts).map(([key, sample]) => [key, stored(sample)])),
    };
  };
  sandbox
    .use(samplePatients)
    .fill(({ own }) => shared.push(copyFor(own, 'bloodPressure', 5), copyFor(own, 'salt', 10)));

  const told = ({ msgid, materialid, title, dateshared, record, cover, parts, text }: (typeof shared)[number]) =>
    withKnownFields<EducMaterial>()({
      msgid,
      materialid,
      title,
      dateshared,
      token: record.token,
      author: `Dr. ${record.doctor.name}`,
      coverurl: sign(cover, 'moment'),
      pxmaterialtype: text ? 'custom' : 'files',
      files: [...parts].map(([key, { mimetype }]) => ({ key, mime: mimetype })),
    });

  const asMessage = (material: (typeof shared)[number]) => {
    const { msgid, materialid, title, files, token, dateshared: date } = told(material);
    const file = {
      uploadid: msgid,
      channelid: `visit${token}`,
      pagetype: 'educ',
      metadata: { title, materialid, files },
    };
    return { ...file, msgid, token, sender: 'doctor', date, received: date };
  };
  sandbox
    .use(conversations)
    .include((token) =>
      shared.filter(({ record }) => record.token === token).map((one) => ({ ...asMessage(one), msgtype: 'educ' })),
    );

  const names = Object.keys(library) as Name[];
  sandbox.control.post(
    '/records/:token/materials',
    `The doctor shares a \`material\`: ${names.join(', ')}.`,
    async (call) => {
      const record = sandbox.use(createRecordBook).find(call.req.param('token'));
      if (!record) throw httpError(404, 'There is no such record.');
      const { material } = await parseTexts(call, 'material');
      if (!names.includes(material as Name)) throw httpError(400, `The material is one of: ${names.join(', ')}.`);
      const copy = copyFor(record, material as Name, 0);
      copy.msgid += shared.length;
      shared.push(copy);
      sandbox.use(realtime).toRecord(record.token, 'sharedfile', asMessage(copy));
      return call.json(asMessage(copy));
    },
  );
  sandbox.control.section('Educational materials', ({ own }) => [
    {
      text: `Dr. ${own.doctor.name} shares`,
      buttons: names.map((material) => ({
        label: library[material].title,
        post: `/records/${own.token}/materials`,
        body: { material },
      })),
    },
  ]);

  const ownOf = (call: Context) => {
    const { id } = sessions.require(call);
    return shared.filter(({ record }) => record.holders.has(id));
  };
  const materialIn = (call: Context) => {
    const material = ownOf(call).find(({ msgid }) => msgid === call.req.param('id'));
    if (!material) throw httpError(404, 'The account has no such material.');
    return material;
  };

  const api = sandbox.host('api').basePath('/api/pxmaterials');
  api.get('/', (call) => call.json({ pxmaterials: ownOf(call).map(told) }));
  api.get('/:id', (call) => call.json(told(materialIn(call))));
  api.get('/:id/view', (call) => call.html(materialIn(call).text));
  api.get('/:id/pdf', (call) => call.json({ url: sign(materialIn(call).printed) }));
  api.get('/:id/files/:key', (call) => {
    const file = materialIn(call).parts.get(call.req.param('key'));
    if (!file) throw httpError(404, 'The material has no such file.');
    return call.json({ url: sign(file) });
  });

  const views: Record<string, string>[] = [];
  for (const stage of ['prod', 'dev'])
    sandbox.host('insight').post(`/${stage}/analytics`, async (call) => {
      views.push({ stage, ...(await parseTexts(call, 'token', 'eduMaterialId', 'action')) });
      return call.json({});
    });
  sandbox.control.get('/materials/views', 'Lists the views of educational materials.', (call) => call.json(views));
}
