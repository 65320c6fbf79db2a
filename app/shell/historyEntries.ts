import { setSessionItem, withSessionStorage } from '../platform/storage/legacyStorage';
import { getScrollTop } from '../shared/util/pageTools';
import type { Services } from './services';

/** `history.state` of the shop's entries. */
interface Entry {
  /** Id of the page; increases with each new page. */
  page: number;
  /** Number of layers (dialog, panel, menu) that were open at this entry. */
  layers: number;
  /** URL of the previous page. */
  from?: string;
}

/** `sessionStorage` key of the scroll positions, for reloads. */
const STORAGE_KEY = 'kovra-places';

/** In milliseconds. */
const STEP_TIMEOUT = 1000;

/** Closes a layer. Returns false if the layer stays open. */
type CloseLayer = () => unknown;

/**
 * Maps the browser's history to pages and layers. Each page has an entry, followed by one for each layer that opens on
 * it (dialog, panel, menu), so that Back closes the topmost layer. Entries of layers that were closed in another way
 * are skipped.
 */
export class HistoryEntries {
  private current: Entry;
  private readonly first: Entry;
  private readonly layers: CloseLayer[] = [];
  /** Scroll positions of visited pages by page id. */
  private readonly scrollPositions = new Map<number, number>(
    withSessionStorage((tab) => JSON.parse(tab.getItem(STORAGE_KEY) ?? '[]')),
  );
  /**
   * URLs that entries get on Back, by page id: URLs that were replaced while a layer was open, so that only the layer's
   * entry has the new one, and those of pages to which the router has rejected Back.
   */
  private readonly replacedUrls = new Map<number, string>();
  /** Scroll position to restore on the next page; `undefined` for a new page. */
  private scrollPosition: number | undefined;
  /** Entry that Back or Forward has left. Its page is shown until the transition succeeds. */
  private leftEntry: Entry | undefined;
  /** Resolves a pending `step`, during which the router must not react. */
  private finishStep: (() => void) | undefined;

  constructor(private readonly services: Services) {
    this.current = this.readEntry(window.history.state);
    this.first = this.current;
    this.scrollPosition = this.scrollPositions.get(this.current.page);
    window.history.scrollRestoration = 'manual';
    // Captured, to run before the router's listener.
    window.addEventListener('popstate', this.handlePopState, { capture: true });
    window.addEventListener('pagehide', this.storeScrollPositions);
  }

  dispose() {
    window.removeEventListener('popstate', this.handlePopState, { capture: true });
    window.removeEventListener('pagehide', this.storeScrollPositions);
  }

  /** Called by the router to write a URL, as a new entry or in place of the current one. */
  write(replace: boolean, writeUrl: (entry: Entry, replace: boolean) => void) {
    const { current, leftEntry } = this;
    this.leftEntry = undefined;
    if (replace) {
      const { href } = window.location;
      writeUrl(current, true);
      const { getHistory, router } = this.services;
      const isShownPage = router.urlService.url() === getHistory().location.url;
      if (leftEntry && leftEntry.page > current.page && isShownPage) void this.undoBack(href);
      else if (this.current.layers > 0) this.replacedUrls.set(this.current.page, window.location.href);
      else this.replacedUrls.delete(this.current.page);
      return;
    }
    this.scrollPositions.set(this.current.page, getScrollTop());
    this.scrollPosition = undefined;
    // A page that was opened from a layer replaces the layer's entry.
    const isOverLayer = this.current.layers > 0;
    this.current = this.createEntry(this.services.router.urlService.url());
    writeUrl(this.current, isOverLayer);
  }

  /** Adds an entry, so that Back calls `close`. Returns a function that removes the layer. */
  addLayer(close: CloseLayer): () => void {
    this.layers.push(close);
    this.pushLayerEntries();
    return () => {
      const index = this.layers.indexOf(close);
      if (index >= 0) this.layers.splice(index, 1);
    };
  }

  /** Adds the missing entries of open layers. Some layers stay open during a page change. */
  pushLayerEntries() {
    if (this.finishStep) return;
    while (this.current.layers < this.layers.length) {
      this.current = { ...this.current, layers: this.current.layers + 1 };
      window.history.pushState(this.current, '');
    }
  }

  /** Goes to the previous page. Returns false if the visit started on the current one. */
  goBack() {
    const hasPageBefore = this.current.page > this.first.page;
    if (hasPageBefore) window.history.back();
    return hasPageBefore;
  }

  /**
   * Goes back to the previous page's entry if it has this URL. Shows no page: the caller has to start the transition.
   */
  async goBackTo(url: string) {
    if (this.current.from !== url) return;
    this.storeScrollPosition();
    await this.step(-1 - this.current.layers);
  }

  /** After the router has rejected Back: returns to the entry of the page that is still shown. */
  private async undoBack(replacedUrl: string) {
    this.replacedUrls.set(this.current.page, replacedUrl);
    await this.step(1);
    // Back may have skipped several entries.
    this.services.router.urlRouter.update();
    this.pushLayerEntries();
  }

  /** Call once the guards have accepted a transition. After that, Back is not undone. */
  acceptBack() {
    this.leftEntry = undefined;
  }

  /** Moves through the browser's history without a transition. */
  private async step(count: number) {
    await new Promise<void>((resolve) => {
      this.finishStep = resolve;
      window.history.go(count);
      // The step may only affect an iframe, which fires no `popstate` event in this window.
      setTimeout(resolve, STEP_TIMEOUT);
    });
    this.finishStep = undefined;
  }

  /** Stores the scroll position of a page that is replaced temporarily, until `recallScrollPosition`. */
  storeScrollPosition() {
    this.scrollPositions.set(this.current.page, getScrollTop());
  }

  recallScrollPosition() {
    this.scrollPosition = this.scrollPositions.get(this.current.page);
  }

  /** Returns the scroll position to restore, once; `undefined` for a new page. */
  takeScrollPosition() {
    const { scrollPosition } = this;
    this.scrollPosition = undefined;
    return scrollPosition;
  }

  private readonly handlePopState = (event: PopStateEvent) => {
    const { getHistory, router } = this.services;
    const { globals, urlRouter, urlService } = router;
    const from = this.current;
    this.current = this.readEntry(event.state);
    if (this.current.page !== from.page) {
      this.applyReplacedUrl();
      if (this.finishStep) {
        event.stopImmediatePropagation();
        this.finishStep();
        return;
      }
      this.leftEntry = from;
      this.scrollPositions.set(from.page, getScrollTop());
      this.scrollPosition = this.scrollPositions.get(this.current.page);
      // Back to the page that is still shown cancels the pending transition.
      if (urlService.url() === getHistory().location.url) globals.transition?.abort();
      return;
    }
    // Only layers change. The router must adopt the current URL without a transition.
    event.stopImmediatePropagation();
    urlRouter.update();
    const closedLayers = from.layers - this.current.layers;
    if (closedLayers < 0) return window.history.forward();
    for (let count = 0; count < closedLayers; count++) if (!this.closeTopLayer()) return window.history.back();
    this.pushLayerEntries();
  };

  private applyReplacedUrl() {
    const url = this.replacedUrls.get(this.current.page);
    if (url) window.history.replaceState(this.current, '', url);
    this.replacedUrls.delete(this.current.page);
  }

  private closeTopLayer() {
    const close = this.layers.pop();
    if (close?.() === false) this.layers.push(close);
    return Boolean(close);
  }

  private readonly storeScrollPositions = () => {
    this.scrollPositions.set(this.current.page, getScrollTop());
    setSessionItem(STORAGE_KEY, [...this.scrollPositions]);
  };

  /** Anchor links and manual changes of the hash create entries without a state. */
  private readEntry(state: Partial<Entry> | null): Entry {
    if (state?.page) return state as Entry;
    const entry = this.createEntry();
    window.history.replaceState(entry, '');
    return entry;
  }

  private createEntry(from?: string): Entry {
    return { page: Math.max(Date.now(), (this.current?.page ?? 0) + 1), layers: 0, from };
  }
}
