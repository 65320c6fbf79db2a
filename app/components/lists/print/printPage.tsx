import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { TesselThemeProvider } from '../../../shared/kit/TesselThemeProvider';
import type { CartItem } from '../../../shared/records/cart';
import { type Services, ServicesContext } from '../../../shell/services';
import { groupByCategory } from '../../cart/core/cartItems';
import { PrintedList } from './PrintedList';
import { texts } from './texts';

/** Delay in milliseconds between `load` and the print dialog. */
const PRINT_DELAY = 250;

/** Groups products by department in order of appearance, followed by custom items. */
function categorizeItems(items: readonly CartItem[]): Record<string, CartItem[]> {
  const listed = items.filter(({ quantity }) => quantity > 0);
  const products = listed.filter((item) => item.store_product);
  const custom = listed.filter((item) => !item.store_product);
  return {
    ...groupByCategory(products),
    ...(custom.length && { [texts.customItems]: custom }),
  };
}

/** Writes the list into the empty window, prints it and closes the window. */
export function writePage(
  services: Services,
  page: Window,
  { items, title }: { items: readonly CartItem[]; title: string },
) {
  const list = document.createElement('div');
  const root = createRoot(list);
  flushSync(() =>
    root.render(
      <ServicesContext value={services}>
        <TesselThemeProvider>
          <PrintedList title={title} store={services.auth.user?.store} categorizedItems={categorizeItems(items)} />
        </TesselThemeProvider>
      </ServicesContext>,
    ),
  );

  // Only `outerHTML` of elements is written, so that all names and notes are escaped.
  const heading = Object.assign(document.createElement('title'), { textContent: title });
  const styles = [...document.head.querySelectorAll('style, link[rel="stylesheet"]')].map(copyStyle);
  page.document.open();
  page.document.write(`<!DOCTYPE html>${[heading, ...styles, list].map((element) => element.outerHTML).join('')}`);
  page.addEventListener('load', () =>
    setTimeout(() => {
      page.print();
      page.close();
    }, PRINT_DELAY),
  );
  page.document.close();
  page.focus();
  root.unmount();
}

/** Makes stylesheet URLs absolute: the new window has no base URL. */
const copyStyle = (element: Element) =>
  element instanceof HTMLLinkElement
    ? Object.assign(document.createElement('link'), { rel: 'stylesheet', href: element.href })
    : element;
