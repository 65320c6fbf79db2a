import { type ComponentType, lazy, Suspense } from 'react';
import { SimpleErrorBoundary } from '../modals/ErrorBoundary';
import { LazyLoadingIndicator, type LazyLoadingIndicatorProps } from './LazyLoadingIndicator';

/**
 * A component whose code is fetched when it first shows, for places that don't know what they show: dots keep its
 * place meanwhile. If it fails, an icon stands there and the rest of the page goes on.
 */
export function bridgeReactComponent<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  waiting?: LazyLoadingIndicatorProps,
): ComponentType<Props> {
  const Component = lazy(load) as ComponentType<Props>;
  return function Bridged(props: Props) {
    return (
      <SimpleErrorBoundary fallback={<span className="icon-error" aria-hidden="true" />}>
        <Suspense fallback={<LazyLoadingIndicator {...waiting} />}>
          <Component {...props} />
        </Suspense>
      </SimpleErrorBoundary>
    );
  };
}
