import type { ReactNode } from 'react';

interface SiteLinkProps {
  path: string;
  site?: 'www.dunmore.example' | 'www.trellisco.example';
  children: ReactNode;
}

/** Link to the web site of the retailer or of Trellisco, in a new tab. */
export const SiteLink = ({ path, site = 'www.dunmore.example', children }: SiteLinkProps) => (
  <a href={`https://${site}/${path}`} target="_blank" rel="noopener">
    {children}
  </a>
);
