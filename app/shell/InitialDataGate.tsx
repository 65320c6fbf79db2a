import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { useServices } from './services';

interface InitialDataGateProps {
  children?: ReactNode;
  /** Fetches the shop's departments too: once for each session. */
  loadInitialData?: boolean;
}

/** Shows its children as soon as there is a session. */
export const InitialDataGate = observer(function InitialDataGate({ children, loadInitialData }: InitialDataGateProps) {
  const { auth, catalogCategoriesService } = useServices();
  const sessionId = auth.getSessionId();
  useEffect(() => {
    if (!sessionId || !loadInitialData) return;
    catalogCategoriesService.fetchCategories().catch(() => {});
    catalogCategoriesService.fetchFeaturedDepartments().catch(() => {});
  }, [sessionId, loadInitialData, catalogCategoriesService]);
  return sessionId ? children : null;
});
