import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { TesselThemeProvider } from '../../../shared/kit/TesselThemeProvider';
import type { CartItem } from '../../../shared/records/cart';
import { type Services, ServicesContext } from '../../../shell/services';
import { groupByCategory } from '../../cart/core/cartItems';
import { PrintedList } from './PrintedList';
import { texts } from './texts';

/** Milliseconds from the loaded page to the print dialogue. */
const PRINT_DELAY = 250;

/** Items of the shop by their department, in the order in which each first appears; the shopper's own come last. */
function categorizeItems(items: readonly CartItem[]): Record<string, CartItem[]> {
  const listed = items.filter(({ quantity }) => quantity > 0);
  const products = listed.filter((item) => item.store_product);
  const custom = listed.filter((item) => !item.store_product);
  return {
    ...groupByCategory(products),
    ...(custom.length && { [texts.customItems]: custom }),
  };
}

/** Fills the empty window with the list, prints it and closes it. */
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

  // All of it is drawn or copied by the browser, so that every name and note is escaped.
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

/** Links get their whole address: the new page has none of its own. */
const copyStyle = (element: Element) =>
  element instanceof HTMLLinkElement
    ? Object.assign(document.createElement('link'), { rel: 'stylesheet', href: element.href })
    : element;
