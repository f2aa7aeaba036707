import { sendReportNow } from './insight';

const maximumLines = 200;

let lines: string[] = [];
let user = '';

/** Adds a line to the next report. */
export const logLine = (line: string) => {
  lines = [...lines, line].slice(-maximumLines);
};

/** Sends the error with the lines logged before it. */
export const recordError = ({ name, message, stack }: Error) => {
  const log = lines;
  lines = [];
  return sendReportNow('crash', { name, message, stack, log, userId: user });
};

export const setCrashUser = (userId: string) => {
  user = userId;
};
