import type { ComponentProps } from 'react';
import { MobileMenuButton } from '../../nav/buttons/MobileMenuButton';
import { NavCartCheckoutButton } from '../../nav/buttons/NavCartCheckoutButton';
import { HeaderUserMenu } from '../../nav/userMenu/HeaderUserMenu';
import './SiteHeader.css';
import { SiteMarkup } from './SiteMarkup';

const WIDGETS = {
  'kovra-shopping-context-icon': NavCartCheckoutButton,
  'kovra-nav-toggle-button': MobileMenuButton,
  'kovra-registration-dropdown': HeaderUserMenu,
};

/** The header of the retailer's web site, with the widgets of the new header. Without `html` it is a placeholder. */
export function HeaderHtml({ html, ...block }: { html: string } & ComponentProps<'div'>) {
  return (
    <div className="nav-site-header" {...block}>
      {html && <SiteMarkup html={html} customWidgets={WIDGETS} />}
    </div>
  );
}
