import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { TesselThemeProvider } from '../../app/shared/kit/TesselThemeProvider';
import { ModalHost } from '../../app/shared/modals/ModalHost';
import { ServicesContext } from '../../app/shell/services';
import { startStorefront } from '../../app/shell/start';
import { KitPage } from './KitPage';

const services = startStorefront();

/** Every control of the kit in every state, for looking at and for the journeys. */
createRoot(document.getElementById('react') as HTMLElement).render(
  <StrictMode>
    <ServicesContext value={services}>
      <TesselThemeProvider>
        <KitPage />
        <ModalHost />
      </TesselThemeProvider>
    </ServicesContext>
  </StrictMode>,
);
