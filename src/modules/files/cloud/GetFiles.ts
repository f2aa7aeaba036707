import type { Shaped } from '@/core/requests/shapes';

import { cloudFilesFetch, type FetchForm, fetchBy } from './cloudFilesFetch';
import { type FetchParams, fetchForms } from './fetchForms';
import type { FetchConfig, FileAuth } from './types';

type Forms = typeof fetchForms;

/** What a fetch of this kind may bring: one file where its id was given, else a list. */
export type Fetched<Kind extends keyof Forms> = Shaped<NonNullable<ReturnType<Forms[Kind]>>['reply']>;

const formOf = <Kind extends keyof Forms>(kind: Kind, params?: FetchParams | null) =>
  fetchForms[kind](params ?? {}) as FetchForm<Fetched<Kind>> | undefined;

const entryPoint =
  <Kind extends keyof Forms>(kind: Kind) =>
  (params?: FetchParams | null, auth?: FileAuth, config?: FetchConfig<Fetched<Kind>>) =>
    cloudFilesFetch(formOf(kind, params), params, auth, config);

/** Fetches files into the store: `GetFiles.session({ uploadid }, tokenObject, { success, catch, finally })`. */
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

/** One of them as a promise, for `useRead`. */
export const readFiles = async <Kind extends keyof Forms>(
  kind: Kind,
  params?: FetchParams | null,
  auth?: FileAuth,
  config?: FetchConfig<Fetched<Kind>>,
) => {
  const { data } = await fetchBy(formOf(kind, params), params, auth, config);
  return data;
};
