/*
 * Serves sample documents to patients: files from consultations, laboratory results and reading
 * materials. `samplesFor` builds one bundle per sample family, and the endpoints search these
 * bundles. Consultation files are selected by the token of the patient record in the request, the
 * other two kinds by the account of the session. Lists of files and results come without a link;
 * the detail endpoints add a `url` to a shared sample file.
 */
import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';
import { files } from './files.ts';
import { records } from './records/records.ts';
import type { Family } from './samplePatients/family.ts';
import { samplePatients } from './samplePatients/samplePatients.ts';

/**
 * In milliseconds, to match `sandbox.clock.now()`.
 */
const day = 86_400_000;

/** What doctors, laboratories and clinics have sent to patients. */
export function receivedFiles(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { require } = sandbox.use(records);
  const { sample } = sandbox.use(files);
  const shared: ReturnType<typeof samplesFor>[] = [];
  // The time is read when a family is filled in, so the dates of its samples stay fixed afterwards
  // instead of moving with the clock.
  sandbox.use(samplePatients).fill((family) => shared.push(samplesFor(family, sandbox.clock.now())));
  // Gives undefined for an account without samples. The lists then turn into empty arrays, and a
  // single result is not found.
  const of = ({ id }: { id: string }) => shared.find(({ accountid }) => accountid === id);

  const api = sandbox.host('api').basePath('/api');
  const consultationFiles = (token: string) =>
    shared.flatMap(({ files }) => files.filter((file) => file.token === token));
  api.get('/messages/session/files', (call) => call.json(consultationFiles(require(call).token)));
  api.get('/messages/files/:id', (call) => {
    // Searches only the files of the requested record, so an id from another record ends in the
    // not-found response.
    const file = consultationFiles(require(call).token).find(({ uploadid }) => uploadid === call.req.param('id'));
    return file ? call.json({ ...file, url: sample('prescription.pdf') }) : call.notFound();
  });

  api.get('/messages/labresults', (call) => call.json(of(sessions.require(call))?.labResults ?? []));
  api.get('/messages/labresults/:id', (call) => {
    const found = of(sessions.require(call))?.labResults.find(({ uploadid }) => uploadid === call.req.param('id'));
    return found ? call.json({ ...found, url: sample('prescription.pdf') }) : call.notFound();
  });

  api.get('/pxmaterials', (call) => {
    const materials = of(sessions.require(call))?.materials ?? [];
    return call.json({ pxmaterials: materials.map((material) => ({ ...material, coverurl: sample('photo.jpg') })) });
  });
}

function samplesFor({ account, own, daughters }: Family, now: number) {
  // Counts back from `now`: `ago(3)` is 259,200,000 ms earlier, as an ISO string in UTC.
  const ago = (days: number) => new Date(now - days * day).toISOString();
  // The id joins name and token, so "prescription" for token "T1" gives `prescriptionT1.pdf`.
  // Within one record, names must differ to keep ids unique.
  const file = ({ token }: typeof own, name: string, pagetype: string, days: number) => ({
    uploadid: `${name}${token}.pdf`,
    channelid: `visit${token}`,
    token,
    pagetype,
    customform: '',
    msg: '',
    received: ago(days),
    date: ago(days),
    coupons: [],
  });
  // The certificate carries the daughter's token, so it appears under her record and not with the
  // two files of the account holder.
  return {
    accountid: account.id,
    files: [
      file(own, 'prescription', 'prescription', 3),
      file(own, 'labrequest', 'labtest', 3),
      file(daughters, 'certificate', 'medicalcertificate', 12),
    ],
    labResults: [
      {
        uploadid: `labresult${own.token}.pdf`,
        sourcelab: 'variro',
        token: own.token,
        patient: { firstname: own.patient.firstname, lastname: own.patient.lastname },
        resulttype: [{ name: 'Complete Blood Count' }],
        datereceived: ago(2),
      },
    ],
    materials: [
      {
        msgid: `material${own.token}`,
        materialid: 'material1',
        token: own.token,
        title: 'Living with high blood pressure',
        author: `Dr. ${own.doctor.name}`,
        dateshared: ago(5),
        pxmaterialtype: 'files',
        files: [{ key: 'file1', mime: 'application/pdf' }],
      },
    ],
  };
}
