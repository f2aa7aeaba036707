import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { getValueByKey } from '@/core/values';

type ClassName<KnownName extends string> = KnownName | (string & {}) | null | undefined | false;

/** One class name or a list of them. Unknown names and empty values have no effect. */
export type XClass<KnownName extends string = string> = ClassName<KnownName> | readonly ClassName<KnownName>[];

type AnyStyle = ViewStyle & TextStyle & ImageStyle;

/** Styles by class name. */
export type StyleTable = Record<string, TextStyle>;

const DEFAULT_CLASS = 'defaultStyle';

export const toClassNames = (xClass: XClass): string[] => {
  const names = Array.isArray(xClass) ? xClass : [xClass];
  return names.filter((name): name is string => Boolean(name));
};

function removeEmptyProperties<Style extends object>(style: Style): Style {
  const properties = Object.entries(style);
  return Object.fromEntries(properties.filter(([, value]) => value != null)) as Style;
}

type ComponentStyleOptions = {
  Styles: StyleTable;
  xClass?: XClass;
  /** Overrides the classes. */
  style?: StyleProp<TextStyle>;
  /** Added in front of each class name to find its style in `Styles`. */
  prefix?: string;
  includeDefaultStyle?: boolean;
};

/**
 * Merges the default class, the classes in `xClass` and `style` into one style. Later styles override earlier ones. A
 * property that is set to `undefined` is removed.
 */
export function componentStyle(options: ComponentStyleOptions): AnyStyle {
  const { Styles, xClass, style, prefix = '', includeDefaultStyle = true } = options;
  const names = includeDefaultStyle ? [DEFAULT_CLASS, ...toClassNames(xClass)] : toClassNames(xClass);
  const classStyles = names.map((name) => getValueByKey(Styles, prefix + name));
  const mergedStyle = Object.assign({}, ...classStyles, StyleSheet.flatten(style));
  return removeEmptyProperties(mergedStyle) as AnyStyle;
}

/** Style names by part of a component, such as `{ button: ['btn', 'primary'], text: 'white' }`. */
type PartStyles = Partial<Record<string, string | readonly string[]>>;

/**
 * Returns one list of style names for each of the `parts`. For the parts `['button', 'text']`, the class
 * `{ button: ['btn', 'primary'], text: 'white' }` gives `[['btn', 'primary'], ['white']]`.
 */
export function multipleStyleExtractor(
  componentClasses: Record<string, PartStyles>,
  xClass: XClass,
  parts: readonly string[],
): string[][] {
  const selectedClasses = toClassNames(xClass).map((name) => getValueByKey(componentClasses, name));
  return parts.map((part) => selectedClasses.flatMap((partStyles) => partStyles?.[part] ?? []));
}

/**
 * Flattens styles by class and part into one table. Each key of the table consists of the class name and the part's
 * suffix. A part without a style in a class gets its style from the default class.
 * @unused
 */
export function flattenClassStyles(
  partSuffixes: Record<string, string>,
  classes: Record<string, Partial<Record<string, TextStyle>>>,
  defaultClassName: string,
): StyleTable {
  const flatStyles: StyleTable = {};
  for (const [className, partStyles] of Object.entries(classes)) {
    for (const [part, suffix] of Object.entries(partSuffixes)) {
      flatStyles[className + suffix] = partStyles[part] ?? classes[defaultClassName]?.[part] ?? {};
    }
  }
  return flatStyles;
}
