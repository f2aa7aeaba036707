import type { Infer } from '@/core/schemas/schema';

import { cloudFilesFetch, type FetchForm } from './cloudFilesFetch';
import { type FetchParams, fetchForms } from './fetchForms';
import type { FetchConfig, FileAuth } from './types';

type Forms = typeof fetchForms;

/** What a fetch of this kind may bring: one file where its id was given, else a list. */
export type Fetched<Kind extends keyof Forms> = Infer<NonNullable<ReturnType<Forms[Kind]>>['reply']>;

const entryPoint =
  <Kind extends keyof Forms>(kind: Kind) =>
  (params?: FetchParams | null, auth?: FileAuth, config?: FetchConfig): Promise<Fetched<Kind>> => {
    const form = fetchForms[kind](params ?? {}) as FetchForm<Fetched<Kind>> | undefined;
    return cloudFilesFetch(form, params, auth, config);
  };

/** Fetches files into the store: `await GetFiles.session({ uploadid }, tokenObject)`. */
export const GetFiles = {
  attachment: entryPoint('attachment'),
  id: entryPoint('id'),
  prescription: entryPoint('prescription'),
  session: entryPoint('session'),
  order: entryPoint('order'),
  orderfile: entryPoint('orderfile'),
  labresults: entryPoint('labresults'),
  orderpublicfile: entryPoint('orderpublicfile'),
  educ: entryPoint('educ'),
};
