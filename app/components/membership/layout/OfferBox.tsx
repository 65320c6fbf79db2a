import type { ComponentProps } from 'react';
import { MembershipTheme } from './MembershipTheme';
import './OfferBox.css';

/** Membership section on a page of the shop. */
export const OfferBox = ({ className = '', ...box }: ComponentProps<'section'>) => (
  <MembershipTheme>
    <section {...box} className={`tl-express ${className}`} />
  </MembershipTheme>
);
