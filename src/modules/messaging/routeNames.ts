import type { TokenObject } from '@/core/tokenObject';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

export const ScreenNames = {
  ChatScreen: 'Flow__Chat/ChatScreen',
  RequestChatScreen: 'Flow__Chat/RequestChatScreen',
  OrderChatScreen: 'Flow__Chat/OrderChatScreen',
  SessionReadOnlyChat: 'Flow__Chat/SessionReadOnlyChat',
} as const;

declare global {
  interface RouteParams {
    /**
     * `selectedToken` is the token of a patient's record at one doctor, or of a chat with the app's own announcements.
     * If the params contain a `patient` or `doctor`, the chat shows this person instead of the stored one.
     */
    [ScreenNames.ChatScreen]: {
      selectedToken?: string;
      token?: string;
      requestToken?: string;
      patient?: AnyPerson;
      doctor?: AnyPerson & { doctorname?: string; status?: string; virtual_sec_image?: string };
    };
    [ScreenNames.RequestChatScreen]: { requestToken?: string; patient?: object; doctor?: object; status?: string };
    /**
     * `selectedToken` is the token of the order's patient record. By default, the screen finds this token in the stored
     * order with the given `orderid`.
     */
    [ScreenNames.OrderChatScreen]: {
      orderid?: string;
      selectedToken?: string;
      token?: string;
      __fromSuccessfulOrder?: boolean;
    };
    [ScreenNames.SessionReadOnlyChat]: { token?: string; channelid?: string; directionSource?: string };
    Modal__ChatOptions: { tokenObject?: TokenObject } | undefined;
  }
}
