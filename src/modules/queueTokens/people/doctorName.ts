const title = 'Dr.';

/** How a doctor is called: with the title, unless it is a provider, which has none, or it is to be hidden. */
export function doctorNameCreator(name = '', isProvider = false, hideTitle = false): string {
  const plain = name.trim();
  if (!plain || isProvider) return plain;
  const isTitled = plain.startsWith(title);
  if (hideTitle) return isTitled ? plain.slice(title.length).trim() : plain;
  return isTitled ? plain : `${title} ${plain}`;
}
