/** Prints only the given element. */
export function printElement(element: HTMLElement) {
  const copy = element.cloneNode(true) as HTMLElement;
  copy.classList.add('printable');
  document.body.classList.add('printing');
  document.body.append(copy);
  // The cleanup also runs when `print` throws, so neither the copy nor the `printing` class stays
  // behind.
  try {
    window.print();
  } finally {
    copy.remove();
    document.body.classList.remove('printing');
  }
}
