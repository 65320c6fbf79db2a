import { type ReactNode, useState } from 'react';

/** Renders a dialog of a markup widget until it is closed. */
export function Closeable({ children }: { children: (close: () => void) => ReactNode }) {
  const [isClosed, setClosed] = useState(false);
  return isClosed ? null : children(() => setClosed(true));
}
