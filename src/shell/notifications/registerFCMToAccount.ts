import { AccountRegisterFCM } from '@/modules/accounts/service';

const debounceMs = 1300;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Sends the phone's push token to the back end. Debounced, so that several calls send only one request. */
export function registerFCMToAccount(): void {
  clearTimeout(timer);
  timer = setTimeout(AccountRegisterFCM, debounceMs);
}
