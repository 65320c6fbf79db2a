/*
 * Registers two features: one starts the title service, the other adds the barcode scanner pages
 * as states.
 */
import { page } from '../../shell/page';
import type { FeatureModule } from '../../shell/services';
import { TitleService } from './titleService';

export const titleModule: FeatureModule = {
  name: 'titleServiceComponentModule',
  services: { titleService: (services) => new TitleService(services) },
  run: ({ titleService }) => titleService.start(),
};

export const barcodeScannerModule: FeatureModule = {
  name: 'app.shared.barcodeScanner',
  // Each page is imported when its callback runs. Both callbacks name the same module, so the
  // second page reuses the code already loaded.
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
