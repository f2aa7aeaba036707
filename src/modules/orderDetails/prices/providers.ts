import { toObjectEnum } from '@/core/values';
import { partnerImages } from '@/modules/orders/partners/logos';

const HomeServiceProviders = toObjectEnum(['amplify', 'dirazoruv', 'variro']);

/** The laboratory AMPLify processes this COVID test, even if the test's `provider` is another laboratory. */
export const SpecificTestID__COVIDPCR_AMPLify = 'fba89fae-3189-4d17-af57-46c2ceed4956';
/** Represents all tests in an attached lab request. The laboratory sets their price when it confirms the booking. */
export const SpecificTestID__OtherLabTests = '1234';

export type HomeTest = {
  testId?: string;
  id?: string;
  name?: string;
  title?: string;
  unitPrice?: number;
  provider?: string;
};

/** A booking of laboratory tests at the patient's home. Has no order id and no status until it is sent. */
export type HomeBooking = {
  orderid?: string;
  status?: number;
  amount?: number;
  subtotal?: number;
  vatdiscount?: number;
  salesdiscount?: number;
  homeservicefee?: number;
  transpofee?: number;
  /** The patients, with their tests. */
  orderData?: { orderData?: HomeTest[] }[];
};

/** The keys are the codes of the laboratories that do the tests. */
export type Providers = Partial<Record<string, true>>;

export const getTests = ({ orderData: patients = [] }: HomeBooking): HomeTest[] =>
  patients.flatMap((patient) => patient.orderData ?? []);

function getProvider({ testId, provider }: HomeTest): string {
  if (testId === SpecificTestID__COVIDPCR_AMPLify) return HomeServiceProviders.amplify;
  return provider || HomeServiceProviders.variro;
}

export function providersEnumerator(booking: HomeBooking): { providers: Providers; hasTests: boolean } {
  const tests = getTests(booking);
  const providers: Providers = {};
  for (const test of tests) providers[getProvider(test)] = true;
  return { providers, hasTests: tests.length > 0 };
}

const laboratories = [
  { id: 'amplify', provider: HomeServiceProviders.amplify, name: 'AMPLify' },
  { id: 'vuvuziziz', provider: HomeServiceProviders.variro, name: 'Ve-Vuvuziziz' },
  { id: 'dirazoruv', provider: HomeServiceProviders.dirazoruv, name: 'Dirazoruv' },
] as const;

export const processedByList = (providers: Providers) =>
  laboratories
    .filter(({ provider }) => providers[provider])
    .map(({ id, provider, name }) => ({ id, name, LogoImage: partnerImages[provider] }));
