import type { Context } from 'hono';

import type { EducMaterial } from '@/modules/files/replies';

import { refusal } from '../../answers.ts';
import { textsOf } from '../../fields.ts';
import type { Sandbox } from '../../sandbox.ts';
import { sentAs } from '../../sentAs.ts';
import { accounts } from '../accounts/accounts.ts';
import { files } from '../files/files.ts';
import type { PatientRecord } from '../records/RecordBook.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';

const day = 86_400_000;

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
};

/** Educational materials that doctors have shared. */
export function materials(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { store, sign } = sandbox.use(files);
  const shared: ReturnType<typeof copyFor>[] = [];

  const copyFor = (record: PatientRecord, materialid: keyof typeof library, daysAgo: number) => {
    const { cover, parts, ...words } = library[materialid];
    const stored = (sample: string) => store.addSample(sample, { token: record.token });
    return {
      ...words,
      record,
      materialid,
      msgid: `${materialid}${record.token}`,
      dateshared: new Date(sandbox.clock.now() - daysAgo * day).toISOString(),
      cover: stored(cover),
      printed: stored('guide.pdf'),
      parts: new Map(Object.entries<string>(parts).map(([key, sample]) => [key, stored(sample)])),
    };
  };
  sandbox
    .use(samplePatients)
    .fill(({ own }) => shared.push(copyFor(own, 'bloodPressure', 5), copyFor(own, 'salt', 10)));

  const told = ({ msgid, materialid, title, dateshared, record, cover, parts, text }: (typeof shared)[number]) =>
    sentAs<EducMaterial>()({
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
  // COMING: materials in their record's chat (`conversations.include`), and a handle that shares one by "sharedfile"
  const ownOf = (call: Context) => {
    const { id } = sessions.require(call);
    return shared.filter(({ record }) => record.holders.has(id));
  };
  const materialIn = (call: Context) => {
    const material = ownOf(call).find(({ msgid }) => msgid === call.req.param('id'));
    if (!material) throw refusal(404, 'The account has no such material.');
    return material;
  };

  const api = sandbox.host('api').basePath('/api/pxmaterials');
  api.get('/', (call) => call.json({ pxmaterials: ownOf(call).map(told) }));
  api.get('/:id', (call) => call.json(told(materialIn(call))));
  api.get('/:id/view', (call) => call.html(materialIn(call).text));
  api.get('/:id/pdf', (call) => call.json({ url: sign(materialIn(call).printed) }));
  api.get('/:id/files/:key', (call) => {
    const file = materialIn(call).parts.get(call.req.param('key'));
    if (!file) throw refusal(404, 'The material has no such file.');
    return call.json({ url: sign(file) });
  });

  const views: Record<string, string>[] = [];
  for (const stage of ['prod', 'dev'])
    sandbox.host('insight').post(`/${stage}/analytics`, async (call) => {
      views.push({ stage, ...(await textsOf(call, 'token', 'eduMaterialId', 'action')) });
      return call.json({});
    });
  sandbox.control.get('/materials/views', 'Lists the views of educational materials.', (call) => call.json(views));
}
