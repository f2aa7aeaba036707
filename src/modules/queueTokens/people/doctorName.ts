const title = 'Dr.';

/**
 * Returns a doctor's name with the title, or without it if `hideTitle` is true. The name of a provider, such as a
 * laboratory, has no title.
 */
export function doctorNameCreator(name = '', isProvider = false, hideTitle = false): string {
  const trimmedName = name.trim();
  if (!trimmedName || isProvider) return trimmedName;
  const hasTitle = trimmedName.startsWith(title);
  if (hideTitle) return hasTitle ? trimmedName.slice(title.length).trim() : trimmedName;
  return hasTitle ? trimmedName : `${title} ${trimmedName}`;
}
