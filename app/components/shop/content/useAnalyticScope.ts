import { useEffect, useState } from 'react';
import { CartAnalytics } from '../../../analytics/service/cartAnalytics';
import { useServices } from '../../../shell/services';

/** What is put into the cart from one list is counted together. */
export function useAnalyticScope() {
  const cartAnalytics = useServices().get(CartAnalytics);
  const [scope] = useState(() => cartAnalytics.createNewAnalyticScope());
  useEffect(() => () => cartAnalytics.destroyAnalyticScope(scope), [cartAnalytics, scope]);
  return scope;
}
