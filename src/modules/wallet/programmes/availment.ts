type Branch = {
  id?: string | number;
  address?: string;
  area?: string;
  province?: string;
  region?: string;
  mobilenumbers?: unknown;
};

/** Formats the address of the branch where a coupon is redeemed. @unused */
export const formatLocation = (branch?: Branch): string =>
  branch?.id ? [branch.address, branch.area, branch.province, branch.region].filter(Boolean).join(', ') : '';

/** Removes empty mobile numbers. @unused */
export function cleanBranchMobileNumbers<BranchData extends Branch>(branch: BranchData): BranchData {
  if (!branch.id) return branch;
  return { ...branch, mobilenumbers: Array.isArray(branch.mobilenumbers) ? branch.mobilenumbers.filter(Boolean) : [] };
}

type File = Partial<Record<'channelid' | 'uploadid' | 'filename' | 'msg', string>>;
type Message = Partial<Record<'channelid' | 'fileid' | 'msgid', string>>;

/** Combines the ids and names of a coupon's file and its chat message. @unused */
export const fileDataMaker = (file: File = {}, message: Message = {}) => ({
  channelid: file.channelid || message.channelid,
  uploadid: file.uploadid || message.fileid,
  msgid: message.msgid,
  filename: file.filename || file.msg,
  msg: file.msg || file.filename,
});
