/**
 * Builds a text PDF in memory: lines are split into pages, each page gets a content stream, and
 * the numbered objects are followed by the cross-reference table and trailer. String lengths serve
 * as byte offsets, so each character must become exactly one byte.
 */
const LINES_PER_PAGE = 46;
const MARGIN = 56;
const LEADING = 15;

/**
 * Parentheses delimit PDF strings, so `a(b)` has to become `(a\(b\))`.
 */
const pdfString = (text: string) => `(${text.replace(/[\\()]/g, '\\$&')})`;

/** Repeats the title on every page. */
export function createPdf(title: string, lines: string[]): Uint8Array<ArrayBuffer> {
  // 47 lines give two pages, and no lines still give one page with the title.
  const pages = Array.from({ length: Math.max(1, Math.ceil(lines.length / LINES_PER_PAGE)) }, (_, index) =>
    lines.slice(index * LINES_PER_PAGE, (index + 1) * LINES_PER_PAGE),
  );
  const streams = pages.map((page) => {
    const body = page.map((line) => `T* ${pdfString(line)} Tj`).join('\n');
    return `BT /F1 20 Tf ${MARGIN} 740 Td ${pdfString(title)} Tj /F1 11 Tf ${LEADING} TL 0 -12 Td\n${body}\nET`;
  });
  // Objects 1 to 3 are catalog, page tree and font. Each page then takes two numbers, page before
  // stream: 4 and 5, 6 and 7. Reordering `objects` breaks these references.
  const pageIds = pages.map((_, index) => 4 + index * 2);
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${pages.length}/Kids[${pageIds.map((id) => `${id} 0 R`).join(' ')}]>>`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica/Encoding/WinAnsiEncoding>>',
    ...streams.flatMap((stream, index) => [
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 612 792]/Resources<</Font<</F1 3 0 R>>>>/Contents ${5 + index * 2} 0 R>>`,
      `<</Length ${stream.length}>>stream\n${stream}\nendstream`,
    ]),
  ];
  let file = '%PDF-1.4\n';
  // The offset must be read before the object is appended. Each entry has to be exactly 20 bytes
  // long, including the space before the line break.
  const xrefEntries = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj${object}endobj\n`;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  // Counts the free entry for object 0 as well.
  const count = objects.length + 1;
  const table = `xref\n0 ${count}\n0000000000 65535 f \n${xrefEntries.join('')}`;
  const end = `trailer<</Size ${count}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`;
  return Uint8Array.from(file + table + end, (letter) => letter.charCodeAt(0));
}
