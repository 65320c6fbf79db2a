import { useEffect, useState } from 'react';
import { useServices } from '../../../shell/services';
import { DesktopHome } from './DesktopHome';
import type { HomeContent } from './homeContent';
import { PhoneHome } from './PhoneHome';
import './HomePage.css';

/** The first page of the shop. It stays as it was laid out when it opened. */
export function HomePage({ home }: { home: HomeContent }) {
  const { canvas, lang, mobileService } = useServices();
  const [isMobile] = useState(mobileService.isMobile);
  useEffect(() => {
    canvas.logPageView('homeview').catch(() => {});
  }, [canvas]);
  return (
    <div className="home">
      <h1 className="visually-hidden">{lang.values.clientName}</h1>
      {isMobile ? <PhoneHome home={home} /> : <DesktopHome home={home} />}
    </div>
  );
}
