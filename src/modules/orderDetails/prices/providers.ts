import { toObjectEnum } from '@/core/values';
import { partnerImages } from '@/modules/orders/partners/logos';

const HomeServiceProviders = toObjectEnum(['amplify', 'dirazoruv', 'variro']);

/** One laboratory processes this test, whichever provider it names. */
export const SpecificTestID__COVIDPCR_AMPLify = 'fba89fae-3189-4d17-af57-46c2ceed4956';
/** Stands for the tests of an attached lab request, which are priced on confirmation. */
export const SpecificTestID__OtherLabTests = '1234';

export type HomeTest = {
  testId?: string;
  id?: string;
  name?: string;
  title?: string;
  unitPrice?: number;
  provider?: string;
};

/** An order, or a booking that is about to be sent. */
export type HomeBooking = {
  orderid?: string;
  status?: number;
  amount?: number;
  subtotal?: number;
  vatdiscount?: number;
  salesdiscount?: number;
  homeservicefee?: number;
  transpofee?: number;
  orderData?: { orderData?: HomeTest[] }[];
};

export type Providers = Partial<Record<string, true>>;

export const testsOf = ({ orderData = [] }: HomeBooking): HomeTest[] =>
  orderData.flatMap((patient) => patient.orderData ?? []);

export function providersEnumerator(booking: HomeBooking): { providers: Providers; hasTests: boolean } {
  const codes = testsOf(booking).map(({ testId, provider }) =>
    testId === SpecificTestID__COVIDPCR_AMPLify
      ? HomeServiceProviders.amplify
      : provider || HomeServiceProviders.variro,
  );
  return { providers: Object.fromEntries(codes.map((code) => [code, true])), hasTests: codes.length > 0 };
}

const processors = [
  { id: 'amplify', provider: HomeServiceProviders.amplify, name: 'AMPLify' },
  { id: 'vuvuziziz', provider: HomeServiceProviders.variro, name: 'Ve-Vuvuziziz' },
  { id: 'dirazoruv', provider: HomeServiceProviders.dirazoruv, name: 'Dirazoruv' },
] as const;

/** The laboratories among the providers, each with its logo. */
export const processedByList = (providers: Providers) =>
  processors
    .filter(({ provider }) => providers[provider])
    .map(({ id, provider, name }) => ({ id, name, Mark: partnerImages[provider] }));
