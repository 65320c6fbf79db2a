/**
 * Escapes text for SVG content. `&` goes first, or `&lt;` would become `&amp;lt;`.
 */
export const escapeMarkup = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');
