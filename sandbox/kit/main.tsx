/*
 * Starts the storefront services and mounts the kit page in the `react` element, with the modal
 * host beside it under the same providers.
 */
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { TesselThemeProvider } from '../../app/shared/kit/TesselThemeProvider';
import { ModalHost } from '../../app/shared/modals/ModalHost';
import { ServicesContext } from '../../app/shell/services';
import { startStorefront } from '../../app/shell/start';
import { KitPage } from './KitPage';

/**
 * Created once at module level, because `StrictMode` renders components twice in development and
 * would otherwise start a second set.
 */
const services = startStorefront();

/** Shows every control in every state, for manual checks and end-to-end tests. */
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
