import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useIsNearViewport } from '../../../shared/hooks/useIsNearViewport';
import { useServices } from '../../../shell/services';

/**
 * Content below the first screen. On the first page of a visit it is rendered after the first user action, or when its
 * placeholder becomes visible.
 */
export const BelowFold = observer(function BelowFold({ children }: { children: ReactNode }) {
  const { rootScope, router } = useServices();
  const placeholder = useRef<HTMLDivElement>(null);
  const isVisible = useIsNearViewport(placeholder, '0px');
  const [wasTriggered, setTriggered] = useState(() => router.globals.successfulTransitions.size() > 1);
  useEffect(() => rootScope.on('firstAction', () => setTriggered(true)), [rootScope]);
  return isVisible || wasTriggered ? children : <div ref={placeholder} className="home-rest" />;
});
