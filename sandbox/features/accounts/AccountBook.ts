import { SeededRandom } from '../../random.ts';

export type Account = {
  id: string;
  /** With country code: +639175550150. */
  mobilenumber: string;
  /** Whether the number was ever proved by a code. */
  verified: boolean;
  firstname: string;
  middlename: string;
  lastname: string;
  /** YYYY-MM-DD. */
  birthdate: string;
  email: string;
  /** 0 male, 1 female. */
  gender?: number;
  address?: string;
  /** Insurer memberships: member ids by partner code. */
  partnerhmo: Record<string, string[]>;
  /** Doctors with whom this account may not book, by usertag. */
  blockbooking: string[];
  lastbookingdetails: Record<string, unknown>;
  /** Other people's numbers whose code was typed while this account was signed in: it may book for them. */
  provedNumbers: Set<string>;
  /** Where push messages reach the account. */
  devices: Set<string>;
  /** The sandbox's one code for this account instead of a random one. */
  fixedCode?: string;
  /** Signs in without any code, as the number may that the app's setting testMobileNumber names. */
  needsNoCode?: boolean;
};

export class AccountBook {
  private accounts: Account[] = [];
  private readonly random = new SeededRandom('accounts');

  add(details: Partial<Account> & { mobilenumber: string }): Account {
    const account: Account = {
      id: this.random.id(24),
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

  remove(account: Account): void {
    this.accounts = this.accounts.filter((known) => known !== account);
  }

  find(id: string): Account | undefined {
    return this.accounts.find((account) => account.id === id);
  }

  withNumber(mobilenumber: string): Account | undefined {
    return this.accounts.find((account) => account.mobilenumber === mobilenumber);
  }

  /** Whether somebody else has proved to own this number or address. */
  isTaken(contact: string, by?: Account): boolean {
    return this.accounts.some(
      (account) =>
        account !== by && account.verified && (account.mobilenumber === contact || account.email === contact),
    );
  }
}
