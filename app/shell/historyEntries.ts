import { setSessionItem, withSessionStorage } from '../platform/storage/legacyStorage';
import { getScrollTop } from '../shared/util/pageTools';
import type { Services } from './services';

/** What the browser keeps with an entry of its history. */
interface Entry {
  /** Each page that is entered has a higher number than those before it. */
  page: number;
  /** How many layers lay over the page when the entry was made. */
  layers: number;
  /** The address of the page that has led there. */
  from?: string;
}

/** Where the browser keeps the places of a visit's pages, for when the shop is loaded again. */
const PLACES = 'kovra-places';

/** Milliseconds within which the browser has gone back. */
const STEP_LIMIT = 1000;

/** Closes a layer; false when it stays open. */
type CloseLayer = () => unknown;

/**
 * The browser's history as the shopper goes through it. Each page has an entry, and above it one for each layer that
 * opens there (a window, a panel, a menu), so that Back closes what lies on top. An entry whose layer has gone in another
 * way is passed over.
 */
export class HistoryEntries {
  private here: Entry;
  private readonly first: Entry;
  private readonly layers: CloseLayer[] = [];
  /** How far each page was scrolled when the shopper left it. */
  private readonly places = new Map<number, number>(
    withSessionStorage((tab) => JSON.parse(tab.getItem(PLACES) ?? '[]')),
  );
  /** Addresses that came in place of a page's own while a layer lay over it: its entry under the layer has the old one. */
  private readonly replaced = new Map<number, string>();
  /** How far the page on its way was scrolled, where the shopper comes back to it. */
  private place: number | undefined;
  /** Ends a return that shows no page by itself. */
  private arrive: (() => void) | undefined;

  constructor(private readonly services: Services) {
    this.here = this.read(window.history.state);
    this.first = this.here;
    this.place = this.places.get(this.here.page);
    window.history.scrollRestoration = 'manual';
    // Before the router hears of it.
    window.addEventListener('popstate', this.follow, { capture: true });
    window.addEventListener('pagehide', this.storePlaces);
  }

  dispose() {
    window.removeEventListener('popstate', this.follow, { capture: true });
    window.removeEventListener('pagehide', this.storePlaces);
  }

  /** Lets the router write an address: for another page, or in place of the one that shows. */
  write(replace: boolean, write: (entry: Entry, replace: boolean) => void) {
    if (replace) {
      write(this.here, true);
      if (this.here.layers > 0) this.replaced.set(this.here.page, window.location.href);
      else this.replaced.delete(this.here.page);
      return;
    }
    this.places.set(this.here.page, getScrollTop());
    this.place = undefined;
    // The layer that has led to the new page closes with the old one.
    const isOverLayer = this.here.layers > 0;
    this.here = this.newPage(this.services.router.urlService.url());
    write(this.here, isOverLayer);
  }

  /** Back closes the layer from now on. Returns what ends that. */
  addLayer(close: CloseLayer): () => void {
    this.layers.push(close);
    this.pushLayerEntries();
    return () => {
      const index = this.layers.indexOf(close);
      if (index >= 0) this.layers.splice(index, 1);
    };
  }

  /** Gives each open layer an entry that Back can leave. Some stay open while the page under them changes. */
  pushLayerEntries() {
    while (this.here.layers < this.layers.length) {
      this.here = { ...this.here, layers: this.here.layers + 1 };
      window.history.pushState(this.here, '');
    }
  }

  /** Goes to the page before, if the shopper has come from one. */
  goBack() {
    const hasPageBefore = this.here.page > this.first.page;
    if (hasPageBefore) window.history.back();
    return hasPageBefore;
  }

  /** Leaves this page's entry for that of the page which has led here, if it has the address. The caller shows it anew. */
  async goBackTo(address: string) {
    if (this.here.from !== address) return;
    await new Promise<void>((resolve) => {
      this.arrive = resolve;
      window.history.go(-1 - this.here.layers);
      // Nobody hears of a step that was one of a frame within the page.
      setTimeout(resolve, STEP_LIMIT);
    });
    this.arrive = undefined;
  }

  /** The page gives way to one in its place, until `recallPlace`. */
  storeScrollPosition() {
    this.places.set(this.here.page, getScrollTop());
  }

  recallScrollPosition() {
    this.place = this.places.get(this.here.page);
  }

  /** How far the page that has just shown was scrolled when the shopper left it. A new page has no such place. */
  takeScrollPosition() {
    const { place } = this;
    this.place = undefined;
    return place;
  }

  private readonly follow = (event: PopStateEvent) => {
    const { getHistory, router } = this.services;
    const { globals, urlRouter, urlService } = router;
    const from = this.here;
    this.here = this.read(event.state);
    if (this.here.page !== from.page) {
      this.places.set(from.page, getScrollTop());
      this.takeReplaced();
      if (this.arrive) {
        event.stopImmediatePropagation();
        this.arrive();
        return;
      }
      this.place = this.places.get(this.here.page);
      // Back to the page that still shows: the one on its way isn't wanted any more.
      if (urlService.url() === getHistory().location.address) globals.transition?.abort();
      return;
    }
    // The page stays, with the address that it has by now.
    event.stopImmediatePropagation();
    urlRouter.update();
    const closing = from.layers - this.here.layers;
    if (closing < 0) return window.history.forward();
    for (let count = 0; count < closing; count++) if (!this.closeTop()) return window.history.back();
    this.pushLayerEntries();
  };

  private takeReplaced() {
    const address = this.replaced.get(this.here.page);
    if (address) window.history.replaceState(this.here, '', address);
    this.replaced.delete(this.here.page);
  }

  private closeTop() {
    const close = this.layers.pop();
    if (close?.() === false) this.layers.push(close);
    return Boolean(close);
  }

  private readonly storePlaces = () => {
    this.places.set(this.here.page, getScrollTop());
    setSessionItem(PLACES, [...this.places]);
  };

  /** Others write addresses as well: links within the page, and whoever types one after the "#". */
  private read(state: Partial<Entry> | null): Entry {
    if (state?.page) return state as Entry;
    const entry = this.newPage();
    window.history.replaceState(entry, '');
    return entry;
  }

  private newPage(from?: string): Entry {
    return { page: Math.max(Date.now(), (this.here?.page ?? 0) + 1), layers: 0, from };
  }
}
