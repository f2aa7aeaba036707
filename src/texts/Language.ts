import type { ReactNode } from 'react';

import { allTexts } from './allTexts';
import type { TextArgs } from './TextArgs';

type Texts = typeof allTexts;
type PlainID = { [ID in keyof Texts]: Texts[ID] extends string ? ID : never }[keyof Texts];
/** The known ids, for the editor; any other text is allowed and shows nothing. */
type AnyID = keyof Texts | (string & {});
type WordArgs = TextArgs & { strings?: readonly (string | number)[]; numbers?: readonly (string | number)[] };

function get(id: PlainID, args?: TextArgs): string;
function get(id: `${string}__stringOnly`, args?: WordArgs): string;
function get(id: AnyID, args?: TextArgs): ReactNode;
function get(id: string, _args?: TextArgs): ReactNode {
  return Object.hasOwn(allTexts, id) ? allTexts[id as keyof Texts] : undefined;
}

/** The words of the app, by text id. */
export const Language = { get };
