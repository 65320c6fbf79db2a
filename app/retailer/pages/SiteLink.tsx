import type { ReactNode } from 'react';

interface SiteLinkProps {
  path: string;
  site?: 'www.dunmore.example' | 'www.trellisco.example';
  children: ReactNode;
}

/** To a page of the retailer or of the shop's maker, beside this one. */
export const SiteLink = ({ path, site = 'www.dunmore.example', children }: SiteLinkProps) => (
  <a href={`https://${site}/${path}`} target="_blank" rel="noopener">
    {children}
  </a>
);
