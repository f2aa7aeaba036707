/** Adds a file on this device to a form. */
export async function appendFile(form: FormData, field: string, file: { uri: string; name: string; type: string }) {
  const content = await readFile(file.uri);
  form.append(field, new Blob([content], { type: file.type || content.type }), file.name);
}

function readFile(uri: string): Promise<Blob> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('GET', uri);
    request.responseType = 'blob';
    request.onloadend = () => {
      if (request.status === 200) resolve(request.response);
      else reject(new Error('The file could not be read'));
    };
    request.send();
  });
}
