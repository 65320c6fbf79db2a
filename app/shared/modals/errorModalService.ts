import type { ReactNode } from 'react';
import type { Services } from '../../shell/services';
import { ErrorModal } from './ErrorModal';
import type { DialogContent, DialogHandle, DialogProps } from './modals';
import { texts } from './texts';

interface ErrorModalMeta {
  /** Id of the failed request, for customer service. */
  requestId?: string;
}

export interface ErrorModalFields {
  /** Markup; will be sanitized. */
  message: string;
  okText?: ReactNode;
  cancelText?: ReactNode;
  title?: string;
  meta: ErrorModalMeta;
  onClose?: () => void;
  onDismiss?: () => void;
}

const OPTIONS = { keyboard: true, backdrop: 'static', windowClass: 'no-scroll' } as const;

/** Opens error dialogs. */
export class ErrorModalService {
  constructor(private readonly services: Services) {}

  /**
   * Buttons without text are not rendered. The promise resolves with the first button and rejects with the second one
   * or Escape.
   */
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
    // A message without a choice stays open if the phone's offline page appears.
    const staysOpenOffline = !cancelText && !returnInstance;
    const opened = modals.open(
      () => ErrorModal,
      { message, okText, cancelText, title, meta, ...extra },
      { ...OPTIONS, label: title || texts.error, staysOpenOffline },
    );
    return returnInstance ? opened : opened.result;
  }

  /** Shows a message with an OK button; default: "Something went wrong". Resolves once it is closed, never rejects. */
  showMessage(message?: string): Promise<void> {
    return this.open(message || texts.defaultErrorMessage, texts.ok).catch(() => {});
  }

  /** Opens a custom dialog with the options of an error dialog. */
  openCustom<Props extends object>(content: DialogContent<Props>, props: Omit<Props, keyof DialogProps>) {
    return this.services.modals.open(content, props, { keyboard: true, backdrop: 'static' });
  }
}
