import type { ReactNode } from 'react';
import type { Services } from '../../shell/services';
import { ErrorModal } from './ErrorModal';
import type { DialogHandle, DialogContent, DialogProps } from './modals';
import { texts } from './texts';

interface ErrorModalMeta {
  /** The server's id of the failed request, shown for the shopper to pass on. */
  requestId?: string;
}

export interface ErrorModalFields {
  /** Markup: it is cleaned before it shows. */
  message: string;
  okText?: ReactNode;
  cancelText?: ReactNode;
  title?: string;
  meta: ErrorModalMeta;
  onClose?: () => void;
  onDismiss?: () => void;
}

const OPTIONS = { keyboard: true, backdrop: 'static', windowClass: 'no-scroll' } as const;

/** The one error window of the application. */
export class ErrorModalService {
  constructor(private readonly services: Services) {}

  /** A button without a text isn't shown. The result resolves with the first button, rejects with the second or Escape. */
  open(
    message: string,
    okText?: ReactNode,
    cancelText?: ReactNode,
    title?: string,
    returnInstance?: false,
    meta?: ErrorModalMeta,
    extra?: Partial<ErrorModalFields>,
  ): Promise<void>;
  open(
    message: string,
    okText: ReactNode,
    cancelText: ReactNode,
    title: string | undefined,
    returnInstance: true,
    meta?: ErrorModalMeta,
    extra?: Partial<ErrorModalFields>,
  ): DialogHandle<void>;
  open(
    message: string,
    okText?: ReactNode,
    cancelText?: ReactNode,
    title?: string,
    returnInstance = false,
    meta: ErrorModalMeta = {},
    extra: Partial<ErrorModalFields> = {},
  ) {
    const { modals } = this.services;
    // Why something didn't happen is told also to whom the page for a lost connection comes in between.
    const staysOpenOffline = !cancelText && !returnInstance;
    const opened = modals.open(
      () => ErrorModal,
      { message, okText, cancelText, title, meta, ...extra },
      { ...OPTIONS, label: title || texts.error, staysOpenOffline },
    );
    return returnInstance ? opened : opened.result;
  }

  /** Says what the shopper can only take note of, or that something went wrong. Resolves once he has closed it. */
  showMessage(message?: string): Promise<void> {
    return this.open(message || texts.defaultErrorMessage, texts.ok).catch(() => {});
  }

  /** A window of the caller's own that behaves like an error window. */
  openCustom<Props extends object>(content: DialogContent<Props>, props: Omit<Props, keyof DialogProps>) {
    return this.services.modals.open(content, props, { keyboard: true, backdrop: 'static' });
  }
}
