import { type ComponentType, useEffect, useRef, useState } from 'react';
import { useOnDemand } from '../../../shared/display/onDemand';
import { useComingIntoView } from '../../../shared/hooks/useComingIntoView';
import { fetchPart } from '../../../shell/parts';
import { useServices } from '../../../shell/services';
import type { HomeProps } from './HomePage';

/**
 * What stands below the first window's height. On the first page of a visit its code, and the settings that it needs,
 * come when the shopper does something or sees its place, which is kept.
 */
export function PageRest({ load, home }: HomeProps & { load: () => Promise<ComponentType<HomeProps>> }) {
  const { clientConfigService, rootScope, router } = useServices();
  const [isFirstPage] = useState(() => router.globals.successfulTransitions.size() < 2);
  const [loadFirst] = useState(() => async () => {
    await Promise.all([clientConfigService.fetchLateConfig(), fetchPart(load)]);
    return load();
  });
  const place = useRef<HTMLDivElement>(null);
  const isSeen = useComingIntoView(place, '0px');
  const [isExpected, setExpected] = useState(!isFirstPage);
  useEffect(() => rootScope.on('firstAction', () => setExpected(true)), [rootScope]);
  const Rest = useOnDemand(isFirstPage ? loadFirst : load, isSeen || isExpected);
  return Rest ? <Rest home={home} /> : <div ref={place} className="home-rest" />;
}
