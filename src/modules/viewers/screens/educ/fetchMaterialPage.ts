import { _get } from '@/core/requests/requests';
import { ENDPOINTS } from '@/modules/files/endpoints';

const escapeHTML = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

/** Fetches a text that a doctor has written, and returns it as a complete HTML page. */
export async function fetchMaterialPage(materialId: string, title?: string): Promise<string> {
  const textURL = ENDPOINTS.educMaterialPage(materialId);
  const { data: bodyHTML } = await _get(textURL);
  return `<!DOCTYPE html>
<html lang="en">
<head>
<title>${escapeHTML(title || 'Tessaline')}</title>
<meta charset="UTF-8">
<meta name="viewport" content="width=device-width, initial-scale=1.0">
<style>body { margin: 0; padding: 16px; font-family: system-ui, -apple-system, Roboto, sans-serif; }</style>
</head>
<body>${bodyHTML ?? ''}</body>
</html>`;
}
