/** Finds a product by the code on its packet. A browser has no scanner. */
export class BarcodeScanner {
  isSupported() {
    return false;
  }
  async search() {}
}
