/** A file on this device that the user has picked. Its size is in bytes. */
export type PickedFile = { uri: string; name: string; type: string; size?: number };
