/*
 * Provides one typed fetch function per file type. Each function lets the request creator of its
 * type turn the params into a request, and hands this request to `cloudFilesFetch` together with
 * the credential and config. The result type is derived from the response schema of the request,
 * so a changed schema also changes what callers get.
 */
import type { Infer } from '@/core/schemas/schema';

import { cloudFilesFetch, type FileRequest } from './cloudFilesFetch';
import { type FetchParams, requestCreators } from './requestCreators';
import type { FetchConfig, FileAuth } from './types';

export type FetchableFileType = keyof typeof requestCreators;

type RequestOf<FileType extends FetchableFileType> = NonNullable<ReturnType<(typeof requestCreators)[FileType]>>;

/** The fetched data is one file if the params contain its id, otherwise a list. */
export type FetchedData<FileType extends FetchableFileType> = Infer<RequestOf<FileType>['responseSchema']>;

const createFetchFunction =
  <FileType extends FetchableFileType>(fileType: FileType) =>
  (params?: FetchParams | null, auth?: FileAuth, config?: FetchConfig): Promise<FetchedData<FileType>> => {
    // A creator may return no request, and `undefined` is then passed on to `cloudFilesFetch`. The
    // cast links the result to `FileType`, which TypeScript can't infer from an index with a
    // generic key.
    const request = requestCreators[fileType](params ?? {}) as FileRequest<FetchedData<FileType>> | undefined;
    return cloudFilesFetch(request, params, auth, config);
  };

/** Fetches files and saves them in the store: `await GetFiles.session({ uploadid }, tokenObject)`. */
export const GetFiles = {
  attachment: createFetchFunction('attachment'),
  id: createFetchFunction('id'),
  prescription: createFetchFunction('prescription'),
  session: createFetchFunction('session'),
  order: createFetchFunction('order'),
  orderfile: createFetchFunction('orderfile'),
  labresults: createFetchFunction('labresults'),
  orderpublicfile: createFetchFunction('orderpublicfile'),
  educ: createFetchFunction('educ'),
};
