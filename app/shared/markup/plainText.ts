/** Returns the text content of markup, for labels, titles and other plain text. */
export function plainText(html: string | null | undefined): string {
  if (!html) return '';
  const text = html.replace(/<br\b[^>]*>/gi, ' ').replace(/<(script|style)\b.*?<\/\1\s*>|<[^>]*>/gis, '');
  // Only decodes entities. The parsed document runs no scripts.
  return text.includes('&')
    ? (new DOMParser().parseFromString(text.replaceAll('<', '&lt;'), 'text/html').body.textContent ?? '')
    : text;
}
