import { makeAutoObservable } from 'mobx';
import type { ComponentType } from 'react';
import type { Services } from '../../shell/services';

/** What the component of a window is given beside its own props. */
export interface DialogProps<Result = void> {
  /** Ends the window with an answer. */
  close: (value: Result) => void;
  /** Ends the window without an answer: its result rejects with the reason. */
  dismiss: (reason?: unknown) => void;
}

interface DialogOptions {
  /** Escape dismisses the window. On unless switched off. */
  keyboard?: boolean;
  /** Whether the page behind is dimmed, and whether a press beside the window dismisses it ("static": it doesn't). */
  backdrop?: boolean | 'static';
  /** Gives the dialog the class "modal-" and the size. */
  size?: string;
  windowClass?: string;
  /** The name that assistive technology announces. */
  label?: string;
  /** Shows the phone's slide-out menu again afterwards, when the window was opened from there. */
  reopensMenu?: boolean;
  /** Opens at once, even during a page change: for what the change itself waits for. */
  opensDuringPageChange?: boolean;
  /** Stays when the connection is lost: it needs none. */
  staysOpenOffline?: boolean;
  /** Only its opener closes it: neither the shopper nor another page. */
  isPersistent?: boolean;
}

type Loaded<Props> = ComponentType<Props> | { default: ComponentType<Props> };

/** Gives the window's component, or fetches it. */
export type DialogContent<Props> = () => Loaded<Props> | Promise<Loaded<Props>>;

type ResultOf<Props> = Props extends { close: (value: infer Result) => void } ? Result : unknown;

/** A window as its opener sees it. */
export interface DialogHandle<Result> extends DialogProps<Result> {
  /** Resolves with the answer; rejects when the window is dismissed or its code can't be fetched. */
  result: Promise<Result>;
  /** True once the window is in the page; false when it ended before. */
  opened: Promise<boolean>;
  /** Resolves when the window has ended in either way. */
  closed: Promise<void>;
}

/** One window of the stack. */
export class ModalDialog implements DialogHandle<unknown> {
  Content: ComponentType<object> | null = null;
  private resolve!: (value: unknown) => void;
  private reject!: (reason: unknown) => void;
  private show!: (isShown: boolean) => void;
  readonly result = new Promise<unknown>((resolve, reject) => {
    this.resolve = resolve;
    this.reject = reject;
  });
  readonly opened = new Promise<boolean>((resolve) => {
    this.show = resolve;
  });
  readonly closed = this.result.then(
    () => {},
    () => {},
  );

  constructor(
    readonly key: number,
    readonly props: object,
    readonly options: DialogOptions,
    readonly openers: HTMLElement[],
    private readonly remove: (window: ModalDialog) => void,
  ) {
    makeAutoObservable(this, { result: false, opened: false, closed: false }, { deep: false, autoBind: true });
  }

  shown() {
    this.show(true);
  }

  close(value?: unknown) {
    this.resolve(value);
    this.end();
  }

  /** False when it stays open. */
  dismiss(reason?: unknown) {
    if (this.options.isPersistent) return false;
    this.reject(reason);
    this.end();
    return true;
  }

  private end() {
    this.show(false);
    this.remove(this);
  }
}

/**
 * The stack of windows over the page. A finished page change closes those that were open before it, unless it was
 * asked for with the option `custom: { keepDialogs: true }`.
 */
export class Modals {
  /** Those in the page, the oldest first. */
  dialogs: readonly ModalDialog[] = [];
  private pendingDialogs: readonly ModalDialog[] = [];
  private made = 0;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Opens a window over those that are open; one that is asked for during a page change opens after it. */
  open<Props extends object>(
    content: DialogContent<Props>,
    props: Omit<Props, keyof DialogProps>,
    options: DialogOptions = {},
  ): DialogHandle<ResultOf<Props>> {
    const { refocusService, router } = this.services;
    const window = new ModalDialog(++this.made, props, options, refocusService.openers, (ended) => this.remove(ended));
    if (router.globals.transition && !options.opensDuringPageChange) this.pendingDialogs = [...this.pendingDialogs, window];
    else this.dialogs = [...this.dialogs, window];
    void this.load(window, content as DialogContent<object>);
    return window as DialogHandle<unknown> as DialogHandle<ResultOf<Props>>;
  }

  dismissAll(reason?: unknown) {
    dismiss(this.dialogs, reason);
  }

  /** Listens to page changes. */
  start() {
    const { transitionService, globals } = this.services.router;
    // Windows that guards open during the change stay, and so do those from before the first page.
    let before: readonly ModalDialog[] = [];
    transitionService.onCreate({}, (transition) => {
      if (!transition.redirectedFrom()) before = globals.current.name ? this.dialogs : [];
      transition.promise
        .catch(() => {})
        .finally(() => {
          if (globals.transition) return;
          this.dialogs = [...this.dialogs, ...this.pendingDialogs];
          this.pendingDialogs = [];
        });
    });
    transitionService.onSuccess({}, (transition) => {
      if (transition.options().custom?.keepDialogs) return;
      const { isOffline } = this.services.offline;
      dismiss(before.filter(({ options }) => !(isOffline && options.staysOpenOffline)));
    });
  }

  private remove(ended: ModalDialog) {
    const others = (windows: readonly ModalDialog[]) => windows.filter((window) => window !== ended);
    this.dialogs = others(this.dialogs);
    this.pendingDialogs = others(this.pendingDialogs);
  }

  private async load(window: ModalDialog, content: DialogContent<object>) {
    try {
      window.Content = await fetchContent(content);
    } catch (reason) {
      window.dismiss(reason);
      await this.services.errorModalService.showMessage();
    }
  }
}

/** The newest first. */
function dismiss(windows: readonly ModalDialog[], reason?: unknown) {
  for (const window of [...windows].reverse()) window.dismiss(reason);
}

async function fetchContent(content: DialogContent<object>): Promise<ComponentType<object>> {
  const loaded = await content();
  return 'default' in loaded ? loaded.default : loaded;
}
