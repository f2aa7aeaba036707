/** Adds a file on this device to a form. React Native reads the file only when it sends the form. */
export async function appendFile(form: FormData, field: string, file: { uri: string; name: string; type: string }) {
  // Android rejects files without a type.
  const type = file.type || 'application/octet-stream';
  form.append(field, { ...file, type } as unknown as Blob);
}
