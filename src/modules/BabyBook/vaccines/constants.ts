export const SortModes = { Date: { id: 'date', label: 'Date' }, Type: { id: 'type', label: 'Type' } } as const;

export type SortMode = (typeof SortModes)[keyof typeof SortModes]['id'];

export const paleViolet = '#F6F4FF';
