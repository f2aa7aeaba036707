import { logCrash } from '@/core/logging/logging';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { _get, _post, type ApiResponse } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { getInfo } from '@/modules/orders/reportService';

import { ENDPOINTS } from './endpoints';
import { answerResponseSchema, programResponseSchema, questionnaireResponseSchema } from './schemas';
import type { Profiling, Registration } from './types';

/** With this credential, requests use the account's access token. */
const defaultCredential = undefined;

export const getQuestionnaire = (id: string) =>
  _get(ENDPOINTS.getQuestionnaire(id)).then(parseAs(questionnaireResponseSchema));

/** @unused */
export const postQuestionnaire = (body: object, token: string) =>
  _post(ENDPOINTS.postQuestionnaire, defaultCredential, body, { headers: { token } })
    .then(parseAs(answerResponseSchema))
    .then(({ data }) => data);

type ReportOptions = {
  /** Shown in crash reports. */
  functionName: string;
  /**
   * Returns false for a `result` that should be reported as a crash. By default, any `result` except for 1 is reported.
   */
  isExpectedResult?: (result?: number) => boolean;
};

/**
 * Sends a request and returns the response. Unexpected results are reported, but not thrown, so the caller has to check
 * the `result`.
 */
async function callProgramsService(
  { functionName, isExpectedResult = (result) => result === 1 }: ReportOptions,
  sendRequest: () => Promise<ApiResponse>,
) {
  const reportCrash = logCrash('ProgramsService', functionName);
  try {
    const response = parseAs(programResponseSchema)(await sendRequest());
    if (!isExpectedResult(response.result)) reportCrash(undefined, { result: response.result });
    return response;
  } catch (error) {
    reportCrash(error);
    throw error;
  }
}

/** The back end can take longer to respond to requests about the programme Quorvela. */
const quorvelaRequestOptions = { timeoutSeconds: 60 };

export const ProgramsService = {
  postQuorvelaIssue: (report: { remarks: string }) =>
    callProgramsService({ functionName: 'postQuorvelaIssue' }, () =>
      _post(ENDPOINTS.program__report_quorvela, defaultCredential, { ...report, ...getInfo() }),
    ),

  /**
   * The `result` is 1 if the profile is registered, -1 if it isn't registered, and -3 if the programme isn't open yet.
   */
  getQuorvelaProfile: (profileid: string) =>
    callProgramsService(
      {
        functionName: `getQuorvelaProfile:${profileid}`,
        isExpectedResult: (result = 0) => [1, -1, -3].includes(result),
      },
      () => _get(ENDPOINTS.program__quorvela(profileid), defaultCredential, quorvelaRequestOptions),
    ),

  /** Registers a profile. The `result` is -3 if the programme isn't open yet. */
  postQuorvelaProfilingData: (profileid: string, body: Profiling) =>
    callProgramsService({ functionName: 'postQuorvelaProfilingData' }, () =>
      _post(ENDPOINTS.program__quorvela(profileid), defaultCredential, body, quorvelaRequestOptions),
    ),

  /** Subscribes to the news about a programme. The `result` is -1 if the patient has already subscribed before. */
  preRegisterToPrograms: (body: Registration) =>
    callProgramsService({ functionName: 'preRegisterToPrograms' }, () => {
      const findPreRegistration = async () => {
        const response = await _get(ENDPOINTS.preregistration(body.programcode));
        const { result } = parseAs(programResponseSchema)(response);
        return result === 1 ? response : undefined;
      };
      return checkOutcomeOnFailure(_post(ENDPOINTS.preregistrations, defaultCredential, body), findPreRegistration);
    }),

  getPreRegisteredPrograms: () =>
    callProgramsService({ functionName: 'getPreRegisteredPrograms' }, () => _get(ENDPOINTS.preregistrations)),

  /** The `result` is 1 if the patient has already subscribed to the news about the programme. */
  getPreRegisteredProgramStatus: (program: string) =>
    callProgramsService(
      {
        functionName: `getPreRegisteredProgramStatus:${program}`,
        isExpectedResult: (result) => result !== -9,
      },
      () => _get(ENDPOINTS.preregistration(program)),
    ),
};
