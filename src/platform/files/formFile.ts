/** Makes a file on this device a part of a form. */
export async function appendFile(form: FormData, field: string, file: { uri: string; name: string; type: string }) {
  const content = await new Promise<Blob>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('GET', file.uri);
    request.responseType = 'blob';
    request.onloadend = () =>
      request.status === 200 ? resolve(request.response) : reject(new Error('The file could not be read'));
    request.send();
  });
  form.append(field, new Blob([content], { type: file.type || content.type }), file.name);
}
