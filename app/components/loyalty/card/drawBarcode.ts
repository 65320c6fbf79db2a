import JsBarcode from 'jsbarcode';

/** Returns the barcode as a data URL; `undefined` if the format can't encode the value. */
export function drawBarcode(value: string, options: JsBarcode.Options) {
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  // The bars fill the image in any aspect ratio.
  svg.setAttribute('preserveAspectRatio', 'none');
  try {
    JsBarcode(svg, value, { ...options });
  } catch {
    return undefined;
  }
  return `data:image/svg+xml,${encodeURIComponent(svg.outerHTML)}`;
}
