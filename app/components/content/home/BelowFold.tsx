import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef } from 'react';
import { useIsNearViewport } from '../../../shared/hooks/useIsNearViewport';
import { useServices } from '../../../shell/services';

/** Content below the first screen. It is rendered after the first user action, or when its placeholder is visible. */
export const BelowFold = observer(function BelowFold({ children }: { children: ReactNode }) {
  const { rootScope } = useServices();
  const placeholder = useRef<HTMLDivElement>(null);
  const isVisible = useIsNearViewport(placeholder, '0px');
  return isVisible || rootScope.hasInteracted ? children : <div ref={placeholder} className="home-rest" />;
});
