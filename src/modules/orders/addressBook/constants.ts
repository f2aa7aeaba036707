export const ScreenNames = { AddressBookEntry: 'AddressBookEntry' } as const;
