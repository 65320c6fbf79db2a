/** The text of a markup without its tags: for labels, titles and other places that take text alone. */
export function plainText(html: string | null | undefined): string {
  if (!html) return '';
  const text = html.replace(/<br\b[^>]*>/gi, ' ').replace(/<(script|style)\b.*?<\/\1\s*>|<[^>]*>/gis, '');
  // The parsed document is never shown and runs nothing.
  return text.includes('&')
    ? (new DOMParser().parseFromString(text.replaceAll('<', '&lt;'), 'text/html').body.textContent ?? '')
    : text;
}
