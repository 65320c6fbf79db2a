import JsBarcode from 'jsbarcode';

/** The address of a picture with the value as bars; none when this kind of barcode can't hold it. */
export function drawBarcode(value: string, options: JsBarcode.Options) {
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  // The bars fill their box, whatever its shape.
  svg.setAttribute('preserveAspectRatio', 'none');
  try {
    JsBarcode(svg, value, { ...options });
  } catch {
    return undefined;
  }
  return `data:image/svg+xml,${encodeURIComponent(svg.outerHTML)}`;
}
