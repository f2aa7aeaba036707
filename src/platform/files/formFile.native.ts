/** Makes a file on this device a part of a form. The system reads it while it is sent. */
export async function appendFile(form: FormData, field: string, file: { uri: string; name: string; type: string }) {
  // Android refuses a part without a type.
  form.append(field, { ...file, type: file.type || 'application/octet-stream' } as unknown as Blob);
}
