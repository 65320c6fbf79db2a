import { makeAutoObservable } from 'mobx';
import type { ComponentType } from 'react';
import { loadChunk, loadForAction } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';

/** Props that every dialog component gets in addition to its own. */
export interface DialogProps<Result = void> {
  /** Closes the dialog and resolves `result`. */
  close: (value: Result) => void;
  /** Closes the dialog and rejects `result` with the reason. */
  dismiss: (reason?: unknown) => void;
}

export interface DialogOptions {
  /** Escape dismisses the dialog. Default: true. */
  keyboard?: boolean;
  /** `false`: no backdrop; "static": a click on the backdrop doesn't dismiss the dialog. */
  backdrop?: boolean | 'static';
  /** Adds the class "modal-<size>". */
  size?: string;
  windowClass?: string;
  /** Accessible name. */
  label?: string;
  /** Reopens the phone's slide-out menu afterwards if the dialog was opened from there. */
  reopensMenu?: boolean;
  /** Opens immediately, even during a transition. Needed if the transition waits for the dialog. */
  opensDuringPageChange?: boolean;
  /** Stays open when the offline page appears. */
  staysOpenOffline?: boolean;
  /** Only `close` of the handle closes the dialog, not the shopper or a page change. */
  isPersistent?: boolean;
}

type Loaded<Props> = ComponentType<Props> | { default: ComponentType<Props> };

/** Returns the dialog's component or a promise for it. */
export type DialogContent<Props> = () => Loaded<Props> | Promise<Loaded<Props>>;

type ResultOf<Props> = Props extends { close: (value: infer Result) => void } ? Result : unknown;

/** Controls an open dialog. */
export interface DialogHandle<Result> extends DialogProps<Result> {
  /** Resolves with the value of `close`. Rejects if the dialog is dismissed or its chunk can't be loaded. */
  result: Promise<Result>;
  /** Resolves to true once the dialog is rendered, or to false if it was closed before. */
  opened: Promise<boolean>;
  /** Resolves when the dialog is closed or dismissed. */
  closed: Promise<void>;
}

export class ModalDialog implements DialogHandle<unknown> {
  Content: ComponentType<object> | null = null;
  private resolve!: (value: unknown) => void;
  private reject!: (reason: unknown) => void;
  private resolveOpened!: (isShown: boolean) => void;
  readonly result = new Promise<unknown>((resolve, reject) => {
    this.resolve = resolve;
    this.reject = reject;
  });
  readonly opened = new Promise<boolean>((resolve) => {
    this.resolveOpened = resolve;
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
    private readonly remove: (dialog: ModalDialog) => void,
  ) {
    makeAutoObservable(this, { result: false, opened: false, closed: false }, { deep: false, autoBind: true });
  }

  markOpened() {
    this.resolveOpened(true);
  }

  close(value?: unknown) {
    this.resolve(value);
    this.end();
  }

  /** Returns false if the dialog stays open. */
  dismiss(reason?: unknown) {
    if (this.options.isPersistent) return false;
    this.reject(reason);
    this.end();
    return true;
  }

  private end() {
    this.resolveOpened(false);
    this.remove(this);
  }
}

/**
 * Stack of open dialogs. A successful transition closes the dialogs that were open before it, unless it has the option
 * `custom: { keepDialogs: true }`.
 */
export class Modals {
  /** Rendered dialogs, oldest first. */
  dialogs: readonly ModalDialog[] = [];
  private pendingDialogs: readonly ModalDialog[] = [];
  private lastKey = 0;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Opens a dialog on top of the others. During a transition it opens afterwards. */
  open<Props extends object>(
    content: DialogContent<Props>,
    props: Omit<Props, keyof DialogProps>,
    options: DialogOptions = {},
  ): DialogHandle<ResultOf<Props>> {
    const { refocusService, router } = this.services;
    const dialog = new ModalDialog(++this.lastKey, props, options, refocusService.openers, (closed) =>
      this.remove(closed),
    );
    if (router.globals.transition && !options.opensDuringPageChange)
      this.pendingDialogs = [...this.pendingDialogs, dialog];
    else this.dialogs = [...this.dialogs, dialog];
    void this.load(dialog, content as DialogContent<object>);
    return dialog as DialogHandle<unknown> as DialogHandle<ResultOf<Props>>;
  }

  dismissAll() {
    dismiss(this.dialogs);
  }

  start() {
    const { transitionService, globals } = this.services.router;
    // Keeps dialogs that were opened by transition hooks or before the first page.
    let openBefore: readonly ModalDialog[] = [];
    transitionService.onCreate({}, (transition) => {
      if (!transition.redirectedFrom()) openBefore = globals.current.name ? this.dialogs : [];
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
      dismiss(openBefore.filter(({ options }) => !(isOffline && options.staysOpenOffline)));
    });
  }

  private remove(closed: ModalDialog) {
    const withoutClosed = (dialogs: readonly ModalDialog[]) => dialogs.filter((dialog) => dialog !== closed);
    this.dialogs = withoutClosed(this.dialogs);
    this.pendingDialogs = withoutClosed(this.pendingDialogs);
  }

  private async load(dialog: ModalDialog, content: DialogContent<object>) {
    try {
      dialog.Content = await loadForAction(this.services, () => fetchContent(content));
    } catch (reason) {
      dialog.dismiss(reason);
    }
  }
}

/** Dismisses the newest first. */
function dismiss(dialogs: readonly ModalDialog[]) {
  for (const dialog of [...dialogs].reverse()) dialog.dismiss();
}

async function fetchContent(content: DialogContent<object>): Promise<ComponentType<object>> {
  const loaded = await loadChunk(content);
  return 'default' in loaded ? loaded.default : loaded;
}
