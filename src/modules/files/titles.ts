import { getFileKind, PageTypes } from './kinds';
import type { ReceivedFile } from './schemas';

/** The title of each page type that has one. */
export const TitleHeaders: Record<string, string> = Object.fromEntries(
  Object.keys(PageTypes).flatMap((pageType) => {
    const { title } = getFileKind(pageType);
    return title ? [[pageType, title]] : [];
  }),
);

const titleSeparator = ' - ';
const titledMessagePartCount = 4;

/**
 * Returns a file's title without the doctor's name. This is the name of the doctor's custom form, or the first part of
 * a message such as "Title - … - … - …", or the title of the page type.
 */
export function getTitleHeader({ pagetype, customform, msg }: ReceivedFile): string {
  const kindTitle = getFileKind(pagetype).title ?? 'File';
  if (pagetype === PageTypes.__labresults) return kindTitle;
  if (pagetype === PageTypes.customform && customform) return customform.trim();
  const messageParts = msg?.split(titleSeparator) ?? [];
  const messageTitle = messageParts.length >= titledMessagePartCount && messageParts[0];
  return (messageTitle || kindTitle).trim();
}

export const getTitle = (titleHeader: string, doctorName = ''): string => `${titleHeader} from ${doctorName}`;
