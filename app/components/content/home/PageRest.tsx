import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useIsNearViewport } from '../../../shared/hooks/useIsNearViewport';
import { useServices } from '../../../shell/services';

/**
 * What stands below the first window's height. On the first page of a visit it comes when the shopper does something or
 * sees its place, which is kept.
 */
export const PageRest = observer(function PageRest({ children }: { children: ReactNode }) {
  const { rootScope, router } = useServices();
  const place = useRef<HTMLDivElement>(null);
  const isSeen = useIsNearViewport(place, '0px');
  const [isExpected, setExpected] = useState(() => router.globals.successfulTransitions.size() > 1);
  useEffect(() => rootScope.on('firstAction', () => setExpected(true)), [rootScope]);
  return isSeen || isExpected ? children : <div ref={place} className="home-rest" />;
});
