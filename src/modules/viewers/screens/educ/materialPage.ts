/*
 * Fetches a text by its id and wraps it in a complete HTML page. A missing or empty title gets a
 * default, and an error from the request reaches the caller.
 */
import { _get } from '@/core/requests/requests';
import { ENDPOINTS } from '@/modules/files/endpoints';

/**
 * Turns special characters into numeric entities, so `A & B` becomes `A &#38; B`.
 */
const escaped = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** A doctor's own text, as a whole page. */
export async function fetchMaterialPage(material: string, title?: string): Promise<string> {
  const { data } = await _get(ENDPOINTS.educView(material));
  return `<!DOCTYPE html>
<html lang="en">
<head>
<title>${escaped(title || 'Tessaline')}</title>
<meta charset="UTF-8">
<meta name="viewport" content="width=device-width, initial-scale=1.0">
<style>body { margin: 0; padding: 16px; font-family: system-ui, -apple-system, Roboto, sans-serif; }</style>
</head>
<body>${data ?? ''}</body>
</html>`;
}
