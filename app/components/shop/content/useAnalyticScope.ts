import { useEffect, useState } from 'react';
import { CartAnalytics } from '../../../analytics/service/cartAnalytics';
import { useServices } from '../../../shell/services';

/** Returns an id that groups items added to the cart from the same list. */
export function useAnalyticScope() {
  const cartAnalytics = useServices().get(CartAnalytics);
  const [scope] = useState(() => cartAnalytics.createNewAnalyticScope());
  useEffect(() => () => cartAnalytics.destroyAnalyticScope(scope), [cartAnalytics, scope]);
  return scope;
}
