import { AccountRegisterFCM } from '@/modules/accounts/service';

const delay = 1300;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Tells the account where this phone can be reached. Several reasons to do so within a moment lead to one request. */
export function registerFCMToAccount(): void {
  clearTimeout(timer);
  timer = setTimeout(AccountRegisterFCM, delay);
}
