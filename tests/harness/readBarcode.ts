import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';

const DECODER = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm');

/** What the scanner of a till reads in the picture: the kind of barcode, and what is in it. */
export async function readBarcode(picture: Uint8Array) {
  const { buffer: wasmBinary } = new Uint8Array(await readFile(DECODER));
  prepareZXingModule({ overrides: { wasmBinary } });
  const [found] = await readBarcodes(picture, { formats: ['UPCA'] });
  return found && [found.format, found.text];
}
