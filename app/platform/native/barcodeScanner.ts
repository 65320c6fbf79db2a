import type { Services } from '../../shell/services';
import { shell } from '../device/shell';
import { loadPhoneApp } from './native';

/** Barcode scanner of the phone app. */
export class BarcodeScanner {
  private pendingSearch: Promise<boolean> | undefined;

  constructor(private readonly services: Services) {
    document.body.classList.add(this.isSupported() ? 'barcode-scanner' : 'no-barcode-scanner');
  }

  isSupported() {
    return Boolean(shell.cordova?.plugins?.barcodeScanner);
  }

  /** Scans a barcode and opens the product page. Resolves to `false` if the request failed. */
  search() {
    this.pendingSearch ??= loadPhoneApp()
      .then((code) => code.scanProduct(this.services))
      .finally(() => {
        this.pendingSearch = undefined;
      });
    return this.pendingSearch;
  }
}
