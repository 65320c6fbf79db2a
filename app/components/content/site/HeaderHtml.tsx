import type { ComponentProps } from 'react';

/** The header of the retailer's web site; it shows once there is one. */
export const HeaderHtml = (_: ComponentProps<'div'> & { html: string }) => null;
