import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { placeOf } from '../platform/session/place';
import { useServices } from './services';

interface InitialDataGateProps {
  children?: ReactNode;
  /** Fetches the shop's departments too: once for each place where the shopper shops. */
  loadInitialData?: boolean;
}

/** Shows its children as soon as there is a session. */
export const InitialDataGate = observer(function InitialDataGate({ children, loadInitialData }: InitialDataGateProps) {
  const services = useServices();
  const { auth, catalogCategoriesService } = services;
  const sessionId = auth.getSessionId();
  const place = placeOf(services);
  useEffect(() => {
    if (!place || !loadInitialData) return;
    catalogCategoriesService.fetchCategories().catch(() => {});
    catalogCategoriesService.fetchFeaturedDepartments().catch(() => {});
  }, [place, loadInitialData, catalogCategoriesService]);
  return sessionId ? children : null;
});
