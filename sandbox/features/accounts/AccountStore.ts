import { SeededRandom } from '../../random.ts';

/** `GET /patient/account` returns all fields, except for those that `details.ts` leaves out. */
export type Account = {
  id: string;
  /** With the country code, such as +639175550150. */
  mobilenumber: string;
  /** Whether the patient has confirmed the mobile number with a code. */
  verified: boolean;
  firstname: string;
  middlename: string;
  lastname: string;
  /** YYYY-MM-DD. */
  birthdate: string;
  email: string;
  /** 0 is male, 1 is female. */
  gender?: number;
  address?: string;
  /** The member ids on the patient's health cards. The keys are the partner codes of the insurers, such as "MAAGAP". */
  partnerhmo: Record<string, string[]>;
  /** The doctors who take no bookings from this account. Each has a unique name in URLs, the usertag. */
  blockbooking: string[];
  /** The health card that the patient last used at each doctor, by the doctor's usertag. */
  lastbookingdetails: Record<string, unknown>;
  /**
   * Mobile numbers of other people, who have confirmed them with a code while this account was signed in. The account
   * can book for these people.
   */
  provedNumbers: Set<string>;
  /** The push tokens of the phones that receive the account's push messages. */
  devices: Set<string>;
  /** The one-time code that is always sent to this account. Other accounts get random codes. */
  fixedCode?: string;
  /**
   * Whether the account can sign in without a one-time code, like the account in the app's setting testMobileNumber.
   */
  needsNoCode?: boolean;
};

export class AccountStore {
  private accounts: Account[] = [];
  private readonly random = new SeededRandom('accounts');

  add(details: Partial<Account> & { mobilenumber: string }): Account {
    const account: Account = {
      id: this.random.createId(24),
      verified: false,
      firstname: '',
      middlename: '',
      lastname: '',
      birthdate: '',
      email: '',
      partnerhmo: {},
      blockbooking: [],
      lastbookingdetails: {},
      provedNumbers: new Set(),
      devices: new Set(),
      ...details,
    };
    this.accounts.push(account);
    return account;
  }

  remove(removedAccount: Account): void {
    this.accounts = this.accounts.filter((account) => account !== removedAccount);
  }

  find(id: string): Account | undefined {
    return this.accounts.find((account) => account.id === id);
  }

  findByNumber(mobilenumber: string): Account | undefined {
    return this.accounts.find((account) => account.mobilenumber === mobilenumber);
  }

  /** Checks whether a verified account, other than `ownAccount`, has this mobile number or e-mail address. */
  isTaken(contact: string, ownAccount?: Account): boolean {
    return this.accounts.some(
      (account) =>
        account !== ownAccount && account.verified && (account.mobilenumber === contact || account.email === contact),
    );
  }
}
