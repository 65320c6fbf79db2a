import type { ReactNode } from 'react';
import { AddressLink } from '../markup/AddressLink';

/** A cell that is one picture and leads somewhere. */
export function ImageCell({ url, children, onClick }: { url?: string; children: ReactNode; onClick?: () => void }) {
  return (
    <div className="cell image-cell image-cover">
      <AddressLink href={url} onClick={onClick}>
        {children}
      </AddressLink>
    </div>
  );
}
