import { createElement, Fragment, type ReactElement, type ReactNode } from 'react';

import { toClassNames, type XClass } from '@/components/classStyles';
import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';

import type { TextArgs } from './TextArgs';

type LinkName = `$${number}`;
type Placeholder = (args: TextArgs) => ReactNode;
type Link = { name: LinkName; value?: string };
/** A part of a text with its own styles. The user can press it if it has a `link`. */
type Span = { xClass: string[]; parts: TextPart[]; link?: Link };
type TextPart = string | Placeholder | Span;

/** A text with styles, links and placeholders. */
export type RichText = Span & {
  numberOfLines?: number;
  /** Replaces the text where only a plain string can be shown. */
  plainText?: string;
};

export const createRichText = (xClass: XClass<TextClass>, ...parts: TextPart[]): RichText => ({
  xClass: toClassNames(xClass),
  parts,
});

export const span = (xClass: XClass<TextClass>, ...parts: TextPart[]): Span => createRichText(xClass, ...parts);
export const bold = (...parts: TextPart[]): Span => span('bold', ...parts);

/**
 * A part of a text that the user can press. A press calls the handler with this name in `TextArgs.functions`, and
 * passes `value` to it.
 */
export const link = (name: LinkName, text: TextPart, value?: string): Span => ({
  xClass: ['Hyperlink2', 'dodgerBlue'],
  parts: [text],
  link: { name, value },
});

/** A placeholder for the string at this index of `TextArgs.strings`. */
export function stringArg(index: number): Placeholder {
  return ({ strings }) => strings?.[index];
}

/** A placeholder for the number at this index of `TextArgs.numbers`. */
export function numberArg(index: number): Placeholder {
  return ({ numbers }) => numbers?.[index];
}

/** Whether a text contains no links and no placeholders. */
export function isStatic(part: TextPart): boolean {
  if (typeof part === 'string') return true;
  if (typeof part === 'function' || part.link) return false;
  return part.parts.every(isStatic);
}

export function renderRichText(
  { xClass, parts, link: textLink, numberOfLines }: RichText,
  args: TextArgs = {},
): ReactElement {
  const renderPart = (part: TextPart) => {
    if (typeof part === 'string') return part;
    if (typeof part === 'function') return part(args);
    // Each `Text` sets its own font size and colour, so a nested `Text` also needs its parent's classes.
    return renderRichText({ ...part, xClass: [...xClass, ...part.xClass] }, args);
  };
  const onPress = textLink && getPressHandler(textLink, args);
  const linkProps = onPress && ({ role: 'link', onPress } as const);
  return createElement(Text, { xClass, numberOfLines, ...linkProps }, ...parts.map(renderPart));
}

function getPressHandler({ name, value }: Link, { functions }: TextArgs) {
  const handlePress = functions?.[name];
  if (!handlePress || !value) return handlePress;
  return () => handlePress(value);
}

/** Removes styles and links, and fills in the placeholders. */
const getPlainParts = (parts: TextPart[], args: TextArgs): ReactNode[] =>
  parts.flatMap((part) => {
    if (typeof part === 'string') return part;
    const isPlaceholder = typeof part === 'function';
    // A placeholder without a value is left out.
    if (isPlaceholder) return part(args) ?? [];
    const { parts: nestedParts } = part;
    return getPlainParts(nestedParts, args);
  });

/** Returns a rich text without styles and links. The result is a string, unless `args` contains React elements. */
export function renderPlainText({ parts, plainText }: RichText, args: TextArgs = {}): ReactNode {
  if (plainText !== undefined) return plainText;
  const plainParts = getPlainParts(parts, args);
  const isString = plainParts.every((part) => typeof part === 'string' || typeof part === 'number');
  return isString ? plainParts.join('') : createElement(Fragment, null, ...plainParts);
}
