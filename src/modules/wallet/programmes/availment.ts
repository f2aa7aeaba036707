type Branch = {
  id?: string | number;
  address?: string;
  area?: string;
  province?: string;
  region?: string;
  mobilenumbers?: unknown;
};

/** Where a coupon is redeemed, in one line. @unused */
export const formatLocation = (branch?: Branch): string =>
  branch?.id ? [branch.address, branch.area, branch.province, branch.region].filter(Boolean).join(', ') : '';

/** @unused */
export function cleanBranchMobileNumbers<Given extends Branch>(branch: Given): Given {
  if (!branch.id) return branch;
  return { ...branch, mobilenumbers: Array.isArray(branch.mobilenumbers) ? branch.mobilenumbers.filter(Boolean) : [] };
}

type File = Partial<Record<'channelid' | 'uploadid' | 'filename' | 'msg', string>>;
type Message = Partial<Record<'channelid' | 'fileid' | 'msgid', string>>;

/** Names the file that a coupon came with, from the file itself or from its message. @unused */
export const fileDataMaker = (file: File = {}, message: Message = {}) => ({
  channelid: file.channelid || message.channelid,
  uploadid: file.uploadid || message.fileid,
  msgid: message.msgid,
  filename: file.filename || file.msg,
  msg: file.msg || file.filename,
});
