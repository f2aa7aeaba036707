/**
 * Puts the laboratory's fixed name before a branch name, which may be empty.
 */
export const getFinalHPBranchName = (branchName = ''): string => `Ve-Vuvuziziz Diagnostics - ${branchName}`;
