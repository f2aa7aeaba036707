/** Keep the file until the form has been sent, because React Native reads it only then. */
export async function appendFile(form: FormData, field: string, file: { uri: string; name: string; type: string }) {
  // Android rejects files without a type.
  const type = file.type || 'application/octet-stream';
  form.append(field, { ...file, type } as unknown as Blob);
}
