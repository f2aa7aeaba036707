/**
 * Dispatched to each saved slice when the app starts. At that time, the slice's state already contains its saved
 * fields. Handle this action to drop outdated data, or to convert data that an older version of the app has saved:
 * `saved` contains the saved slices by name, including fields that no longer exist.
 */
export const restore = (saved: Record<string, unknown>) => ({ type: 'store/RESTORE', saved }) as const;

export type Restore = ReturnType<typeof restore>;
