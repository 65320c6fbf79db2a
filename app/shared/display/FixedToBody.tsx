import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { useServices } from '../../shell/services';

/** Renders its children in `document.body`, above scrolling content: on phones, or everywhere with `desktop`. */
export const FixedToBody = observer(function FixedToBody({
  children,
  desktop,
}: {
  children: ReactNode;
  desktop?: boolean;
}) {
  const { mobileService } = useServices();
  return mobileService.isMobile || desktop ? createPortal(children, document.body) : children;
});
