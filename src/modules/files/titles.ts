import { getFileKind, PageTypes } from './kinds';
import type { ReceivedFile } from './schemas';

export const TitleHeaders: Record<string, string> = Object.fromEntries(
  Object.keys(PageTypes).flatMap((pageType) => {
    const { title } = getFileKind(pageType);
    return title ? [[pageType, title]] : [];
  }),
);

const minPartsWithTitle = 4;

/** Returns the first part of a file's title, such as "Prescription". `getTitle` adds the doctor's name. */
export function getTitleHeader({ pagetype, customform, msg }: ReceivedFile): string {
  const defaultTitle = getFileKind(pagetype).title ?? 'File';
  if (pagetype === PageTypes.__labresults) return defaultTitle;
  if (pagetype === PageTypes.customform && customform) return customform.trim();
  // A message with a title looks like "Title - … - … - …". A message with fewer parts has no title.
  const messageParts = msg?.split(' - ') ?? [];
  const hasMessageTitle = messageParts.length >= minPartsWithTitle;
  const messageTitle = hasMessageTitle ? messageParts[0] : undefined;
  return (messageTitle || defaultTitle).trim();
}

export const getTitle = (titleHeader: string, doctorName = ''): string => `${titleHeader} from ${doctorName}`;
