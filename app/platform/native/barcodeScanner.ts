import type { Services } from '../../shell/services';
import { type Callback, shell } from '../device/shell';
import { phoneApp } from './native';

/** Finds a product by the code on its packet. A browser has no scanner. */
export class BarcodeScanner {
  private searching: Promise<boolean> | undefined;

  constructor(private readonly services: Services) {
    document.body.classList.add(this.isSupported() ? 'barcode-scanner' : 'no-barcode-scanner');
  }

  isSupported() {
    return Boolean(shell.cordova?.plugins?.barcodeScanner);
  }

  async scan(success: Callback<{ text: string; cancelled?: boolean | number }>, failure: Callback<unknown>) {
    (await phoneApp()).scan(success, failure);
  }

  /** Scans, and opens what was found. False when the server could not be asked. */
  search() {
    this.searching ??= phoneApp()
      .then((code) => code.scanProduct(this.services))
      .finally(() => {
        this.searching = undefined;
      });
    return this.searching;
  }
}
