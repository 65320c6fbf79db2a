/*
 * Wraps the content of a home page, adds a heading that is visually hidden, and logs a page view
 * when it mounts.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { useServices } from '../../../shell/services';
import type { HomeContent } from './homeContent';
import './HomePage.css';
import { texts } from './texts';

export interface HomeProps {
  home: HomeContent;
}

/** Common frame of the home page for all devices. */
export const HomePage = observer(function HomePage({ children }: { children: ReactNode }) {
  const { canvas } = useServices();
  useEffect(() => {
    // The page doesn't depend on this log. Without the empty handler a failure would become an
    // unhandled rejection.
    canvas.logPageView('homeview').catch(() => {});
  }, [canvas]);
  return (
    <div className="home">
      <h1 className="visually-hidden">{texts.clientName}</h1>
      {children}
    </div>
  );
});
