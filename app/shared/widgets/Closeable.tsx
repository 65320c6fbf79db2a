import { type ReactNode, useState } from 'react';

/** For markup from outside: a window stands in the page until it is closed. */
export function Closeable({ children }: { children: (end: () => void) => ReactNode }) {
  const [isClosed, setClosed] = useState(false);
  return isClosed ? null : children(() => setClosed(true));
}
