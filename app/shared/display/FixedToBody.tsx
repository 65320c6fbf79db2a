import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { useServices } from '../../shell/services';

/** Stands at the end of the page, over everything that scrolls: on phones, or everywhere. */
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
