type Branch = {
  id?: string | number;
  address?: string;
  area?: string;
  province?: string;
  region?: string;
  mobilenumbers?: unknown;
};

/** Formats the address of the pharmacy branch where a coupon is redeemed. @unused */
export function formatLocation(branch?: Branch): string {
  if (!branch?.id) return '';
  const { address, area, province, region } = branch;
  return [address, area, province, region].filter(Boolean).join(', ');
}

/** Removes empty mobile numbers. @unused */
export function cleanBranchMobileNumbers<BranchData extends Branch>(branch: BranchData): BranchData {
  if (!branch.id) return branch;
  const mobileNumbers = Array.isArray(branch.mobilenumbers) ? branch.mobilenumbers : [];
  return { ...branch, mobilenumbers: mobileNumbers.filter(Boolean) };
}

type CouponFile = Partial<Record<'channelid' | 'uploadid' | 'filename' | 'msg', string>>;
type ChatMessage = Partial<Record<'channelid' | 'fileid' | 'msgid', string>>;

/** Combines the fields of the file that a coupon belongs to with those of the chat message that contains it. @unused */
export const fileDataMaker = (file: CouponFile = {}, message: ChatMessage = {}) => ({
  channelid: file.channelid || message.channelid,
  uploadid: file.uploadid || message.fileid,
  msgid: message.msgid,
  filename: file.filename || file.msg,
  msg: file.msg || file.filename,
});
