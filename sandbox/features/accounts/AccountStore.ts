import { SeededRandom } from '../../random.ts';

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
  /** The ids of the patient's insurance memberships, by the insurer's partner code. */
  partnerhmo: Record<string, string[]>;
  /** The usertags of doctors with whom this account can't book. */
  blockbooking: string[];
  lastbookingdetails: Record<string, unknown>;
  /** Other mobile numbers that were confirmed while this account was signed in. The account can book for their owners. */
  provedNumbers: Set<string>;
  /** The device tokens to which push messages for this account are sent. */
  devices: Set<string>;
  /** The account always gets this code. Other accounts get random codes. */
  fixedCode?: string;
  /** The account can sign in without a code, like the account of the app's setting testMobileNumber. */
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
