import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';

const DECODER = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm');

/** Reads a UPC-A barcode in an image. Resolves to format and text. */
export async function readBarcode(image: Uint8Array) {
  const { buffer: wasmBinary } = new Uint8Array(await readFile(DECODER));
  prepareZXingModule({ overrides: { wasmBinary } });
  const [barcode] = await readBarcodes(image, { formats: ['UPCA'] });
  return barcode && [barcode.format, barcode.text];
}
