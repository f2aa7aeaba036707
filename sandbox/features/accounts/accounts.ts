import type { Sandbox } from '../../sandbox.ts';
import { captchaFeature } from '../captcha/captcha.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';
import { type Account, AccountStore } from './AccountStore.ts';
import { addAccountControl } from './accountControl.ts';
import { addClaimRoutes } from './claims.ts';
import { addDetailsRoutes } from './details.ts';
import { OneTimeCodes, type SentCode } from './OneTimeCodes.ts';
import { addRegistrationRoutes } from './registration.ts';
import { Sessions } from './Sessions.ts';
import { addSignInRoutes } from './signIn.ts';
import { addUnverifiedRecordRoutes } from './unverifiedRecords.ts';

type ContactChange = { account: Account; newContact: string };

function createServices(sandbox: Sandbox) {
  const { clock } = sandbox;
  /** All codes that were sent by SMS or e-mail, oldest first. */
  const deliveredCodes: SentCode[] = [];
  /**
   * Creates the store for one type of one-time codes. `ConfirmedData` is what the patient confirms with such a code.
   */
  const createCodeStore = <ConfirmedData>() =>
    new OneTimeCodes<ConfirmedData>(clock, (sentCode) => deliveredCodes.push(sentCode));
  return {
    accountStore: new AccountStore(),
    recordStore: sandbox.getFeature(recordStoreFeature),
    sessions: new Sessions(clock),
    captcha: sandbox.getFeature(captchaFeature),
    codeStores: {
      login: createCodeStore<Account>(),
      register: createCodeStore<Account>(),
      claimRecord: createCodeStore<{ account: Account; record: PatientRecord }>(),
      mobile: createCodeStore<ContactChange>(),
      email: createCodeStore<ContactChange>(),
    },
    createCodeStore,
    deliveredCodes,
  };
}

export type AccountServices = ReturnType<typeof createServices>;

/**
 * Adds the endpoints for patients' accounts: sign-in, registration, account details, and claiming patient records
 * (proving that a record is the patient's own).
 */
export function accountFeature(sandbox: Sandbox) {
  const services = createServices(sandbox);
  const routes = sandbox.host('api').basePath('/api/patient/account');
  addSignInRoutes(routes, services);
  addRegistrationRoutes(routes, services);
  addDetailsRoutes(routes, services);
  addClaimRoutes(routes, services);
  addUnverifiedRecordRoutes(routes, services);
  addAccountControl(sandbox.control, services);
  return services;
}
