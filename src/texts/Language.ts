import type { ReactNode } from 'react';

import { allTexts } from './allTexts';
import { isFixed, type RichText, styled, unstyled } from './rich';
import type { TextArgs } from './TextArgs';
import type { TextTable } from './TextTable';

type Texts = typeof allTexts;
type PlainID = { [ID in keyof Texts]: Texts[ID] extends string ? ID : never }[keyof Texts];
/** Ends the id of a rich text to get its words alone, for use inside another text. */
type WordsID = `${string}__stringOnly`;
type Words = readonly (string | number | null | undefined)[];
/** The editor offers the known ids; any other text is allowed too, and shows nothing. */
type AnyID = keyof Texts | (string & {});

const texts: TextTable = allTexts;
const drawn = new WeakMap<RichText, ReactNode>();

function get(id: PlainID, args?: TextArgs): string;
function get(id: WordsID, args?: TextArgs & { strings?: Words; numbers?: Words }): string;
function get(id: AnyID, args?: TextArgs): ReactNode;
function get(id: string, args?: TextArgs): ReactNode {
  const [name = '', ...ending] = id.split('__stringOnly');
  const text = Object.hasOwn(texts, name) ? texts[name] : undefined;
  if (ending.length) return typeof text === 'object' ? unstyled(text, args) : undefined;
  return typeof text === 'object' ? draw(text, args) : text;
}

function draw(text: RichText, args?: TextArgs) {
  if (!isFixed(text)) return styled(text, args);
  if (!drawn.has(text)) drawn.set(text, styled(text));
  return drawn.get(text);
}

/** The words of the app, by text id. */
export const Language = { get };
