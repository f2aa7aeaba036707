import { logCrash } from '@/core/logging/logging';
import { _get, _post, type ApiResponse } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { getInfo } from '@/modules/orders/reportService';

import { ENDPOINTS } from './endpoints';
import { answerResponseSchema, programResponseSchema, questionnaireResponseSchema } from './schemas';
import type { Profiling, Registration } from './types';

export const getQuestionnaire = (id: string) =>
  _get(ENDPOINTS.getQuestionnaire(id)).then(parseAs(questionnaireResponseSchema));

/** @unused */
export const postQuestionnaire = (body: object, token: string) =>
  _post(ENDPOINTS.postQuestionnaire, undefined, body, { headers: { token } })
    .then(parseAs(answerResponseSchema))
    .then(({ data }) => data);

const slow = { timeoutSeconds: 60 };

/** Any result is the caller's to judge; one that isn't usual is reported too. */
async function ask(
  operation: string,
  request: () => Promise<ApiResponse>,
  isUsual = (result?: number): boolean => result === 1,
) {
  const report = logCrash('ProgramsService', operation);
  try {
    const reply = parseAs(programResponseSchema)(await request());
    if (!isUsual(reply.result)) report(undefined, { result: reply.result });
    return reply;
  } catch (failure) {
    report(failure);
    throw failure;
  }
}

export const ProgramsService = {
  postQuorvelaIssue: (report: { remarks: string }) =>
    ask('postQuorvelaIssue', () => _post(ENDPOINTS.program__report_quorvela, undefined, { ...report, ...getInfo() })),

  /** 1: registered; -1: not yet; -3: the programme can't be entered yet. */
  getQuorvelaProfile: (profileid: string) =>
    ask(
      `getQuorvelaProfile:${profileid}`,
      () => _get(ENDPOINTS.program__quorvela(profileid), undefined, slow),
      (result = 0) => [1, -1, -3].includes(result),
    ),

  /** -3: the programme isn't open to the public yet. */
  postQuorvelaProfilingData: (profileid: string, body: Profiling) =>
    ask('postQuorvelaProfilingData', () => _post(ENDPOINTS.program__quorvela(profileid), undefined, body, slow)),

  /** -1: registered already, before this. */
  preRegisterToPrograms: (body: Registration) =>
    ask('preRegisterToPrograms', () =>
      verifyOnFailure(_post(ENDPOINTS.preregistrations, undefined, body), async () => {
        const status = await _get(ENDPOINTS.preregistration(body.programcode));
        return parseAs(programResponseSchema)(status).result === 1 ? status : undefined;
      }),
    ),

  getPreRegisteredPrograms: () => ask('getPreRegisteredPrograms', () => _get(ENDPOINTS.preregistrations)),

  getPreRegisteredProgramStatus: (program: string) =>
    ask(
      `getPreRegisteredProgramStatus:${program}`,
      () => _get(ENDPOINTS.preregistration(program)),
      (result) => result !== -9,
    ),
};
