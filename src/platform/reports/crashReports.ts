import { sendReportNow } from './insight';

const maxLogLines = 200;

let logLines: string[] = [];
let crashUserId = '';

/** Adds a line to the log for the next crash report. */
export const logLine = (line: string) => {
  logLines = [...logLines, line].slice(-maxLogLines);
};

/** Sends a crash report with the error and the log, and clears the log. */
export const recordError = ({ name, message, stack }: Error) => {
  const log = logLines;
  logLines = [];
  return sendReportNow('crash', { name, message, stack, log, userId: crashUserId });
};

export const setCrashUser = (userId: string) => {
  crashUserId = userId;
};
