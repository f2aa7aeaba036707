import { accounts } from './features/accounts/accounts.ts';
import { appointments } from './features/appointments/appointments.ts';
import { captcha } from './features/captcha/captcha.ts';
import { control } from './features/control.ts';
import { files } from './features/files.ts';
import { flags } from './features/flags.ts';
import { insight } from './features/insight.ts';
import { links } from './features/links.ts';
import { policyPages } from './features/policyPages.ts';
import { push } from './features/push/push.ts';
import { records } from './features/records/records.ts';
import { samplePatients } from './features/samplePatients/samplePatients.ts';
import { store } from './features/store.ts';
import { time } from './features/time.ts';
import { version } from './features/version.ts';
import { web } from './features/web.ts';
import type { Feature } from './sandbox.ts';

/** Every feature of the stand-in back end, one line each. */
export const features: Feature[] = [
  control,
  time,
  version,
  insight,
  files,
  links,
  policyPages,
  push,
  store,
  flags,
  captcha,
  accounts,
  records,
  samplePatients,
  appointments,
  web,
];
