import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { getOwnEntry } from '@/core/values';

type ClassName<Known extends string> = Known | (string & {}) | null | undefined | false;

/** One class name or a list. Names that a table lacks and empty entries add nothing. */
export type XClass<Known extends string = string> = ClassName<Known> | readonly ClassName<Known>[];

type AnyStyle = ViewStyle & TextStyle & ImageStyle;
export type StyleTable = Record<string, TextStyle>;

const DEFAULT_CLASS = 'defaultStyle';

export const classNames = (xClass: XClass): string[] =>
  (Array.isArray(xClass) ? xClass : [xClass]).filter((name): name is string => Boolean(name));

/** A style that sets a property to no value takes it back from the styles before it. */
function dropRemoved<Style extends object>(style: Style): Style {
  return Object.fromEntries(Object.entries(style).filter(([, value]) => value != null)) as Style;
}

/** The default class, then the named classes in order, then the caller's own style, as one record. */
export function componentStyle(options: {
  Styles: StyleTable;
  xClass?: XClass;
  style?: StyleProp<TextStyle>;
  prefix?: string;
  includeDefaultStyle?: boolean;
}): AnyStyle {
  const { Styles, xClass, style, prefix = '', includeDefaultStyle = true } = options;
  const names = includeDefaultStyle ? [DEFAULT_CLASS, ...classNames(xClass)] : classNames(xClass);
  const classes = names.map((name) => getOwnEntry(Styles, prefix + name));
  return dropRemoved(Object.assign({}, ...classes, StyleSheet.flatten(style))) as AnyStyle;
}

type PartClasses = Partial<Record<string, string | readonly string[]>>;

/** For each kind of part, the style names that the given composite classes contribute to it. */
export function multipleStyleExtractor(
  componentClasses: Record<string, PartClasses>,
  xClass: XClass,
  kinds: readonly string[],
): string[][] {
  const classes = classNames(xClass).map((name) => getOwnEntry(componentClasses, name));
  return kinds.map((kind) => classes.flatMap((parts) => parts?.[kind] ?? []));
}

/**
 * One flat table out of styles that are told by class and part: its keys are the class name followed by the part's text.
 * A part for which a class has no style takes that of the default class.
 * @unused
 */
export function flattenClassStyles(
  prefixes: Record<string, string>,
  classes: Record<string, Partial<Record<string, TextStyle>>>,
  defaultClassName: string,
): StyleTable {
  const table: StyleTable = {};
  for (const [name, parts] of Object.entries(classes)) {
    for (const [part, text] of Object.entries(prefixes)) {
      table[name + text] = parts[part] ?? classes[defaultClassName]?.[part] ?? {};
    }
  }
  return table;
}
