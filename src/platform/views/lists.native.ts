// A phone's lists need no help.
export {};
