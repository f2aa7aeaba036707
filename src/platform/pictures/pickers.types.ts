/** A file on this device that the person has chosen. Its size is in bytes. */
export type PickedFile = { uri: string; name: string; type: string; size?: number };
