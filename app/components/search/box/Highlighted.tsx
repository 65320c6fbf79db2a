/** Shows the matching part of the text in bold. */
export function Highlighted({ text, query }: { text: string; query: string }) {
  const typed = query.trim().toLowerCase();
  const start = typed ? text.toLowerCase().indexOf(typed) : -1;
  if (start < 0) return text;
  const end = start + typed.length;
  return (
    <>
      {text.slice(0, start)}
      <strong>{text.slice(start, end)}</strong>
      {text.slice(end)}
    </>
  );
}
