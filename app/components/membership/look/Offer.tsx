import type { ComponentProps } from 'react';
import { MembershipLook } from './MembershipLook';
import './Offer.css';

/** A box of the membership on a page of the shop. */
export const Offer = ({ className = '', ...box }: ComponentProps<'section'>) => (
  <MembershipLook>
    <section {...box} className={`tl-express ${className}`} />
  </MembershipLook>
);
