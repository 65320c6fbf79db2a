import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { useServices } from './services';

interface InitialDataGateProps {
  children?: ReactNode;
  /** Also fetches categories and featured departments, once per session. */
  loadInitialData?: boolean;
}

/** Renders its children once a session exists. */
export const InitialDataGate = observer(function InitialDataGate({ children, loadInitialData }: InitialDataGateProps) {
  const { auth, catalogCategoriesService } = useServices();
  const sessionId = auth.sessionId;
  useEffect(() => {
    if (!sessionId || !loadInitialData) return;
    catalogCategoriesService.fetchCategories().catch(() => {});
    catalogCategoriesService.fetchFeaturedDepartments().catch(() => {});
  }, [sessionId, loadInitialData, catalogCategoriesService]);
  return sessionId ? children : null;
});
