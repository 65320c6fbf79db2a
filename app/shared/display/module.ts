/*
 * Declares the feature modules through which the shell gets this folder's services and the
 * scanner's pages. `displayModule` has nothing of its own and pulls in the title and placeholder
 * modules through `requires`, while the scanner module brings router states instead of services.
 */
import { page } from '../../shell/page';
import type { FeatureModule } from '../../shell/services';
import { PlaceholderImageService } from './placeholderImageService';
import { TitleService } from './titleService';

const titleModule: FeatureModule = {
  name: 'titleServiceComponentModule',
  services: { titleService: (services) => new TitleService(services) },
  // Hooks the service into the router; without this call it would neither renew `titlePromise` on
  // a transition nor replace a stale title after one.
  run: ({ titleService }) => titleService.start(),
};

const placeholderImageModule: FeatureModule = {
  name: 'PlaceholderImageModule',
  services: { placeholderImageService: () => new PlaceholderImageService() },
};

/** The small pieces that any screen may use. Most need no service. */
export const displayModule: FeatureModule = {
  name: 'app.shared.util',
  requires: [titleModule, placeholderImageModule],
};

export const barcodeScannerModule: FeatureModule = {
  name: 'app.shared.barcodeScanner',
  // The dynamic imports keep the pages' code out of this module until a loader runs.
  // `BarcodeScannerButton` links to the first state by name, so the two must change together.
  states: () => [
    {
      name: 'main.scanBarcode',
      url: '/scan-barcode',
      ...page(() => import('./ScannerPages').then((code) => code.ScanBarcode)),
    },
    {
      name: 'main.barcodeNotFound',
      url: '/scan-not-found',
      ...page(() => import('./ScannerPages').then((code) => code.BarcodeNotFound)),
    },
  ],
};
