/**
 * What was saved, by slice, as the app starts. A slice that answers this restores itself;
 * for any other, the saved fields are laid over the initial ones.
 */
export const restore = (saved: Record<string, unknown>) => ({ type: 'store/RESTORE', saved }) as const;

export type Restore = ReturnType<typeof restore>;
