import type { ReactNode } from 'react';
import type { Services } from '../../shell/services';
import { ErrorModal } from './ErrorModal';
import type { DialogContent, DialogHandle, DialogOptions, DialogProps } from './modals';
import { texts } from './texts';

interface ErrorModalOptions {
  /** Id of the failed request, for customer service. */
  requestId?: string;
  /** Called after a click on the first or second button. */
  onClose?: () => void;
  onDismiss?: () => void;
}

export interface ErrorModalFields extends ErrorModalOptions {
  /** Markup; will be sanitized. */
  message: string;
  okText?: ReactNode;
  cancelText?: ReactNode;
  title?: string;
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
    options?: ErrorModalOptions,
  ): Promise<void> {
    // A message without a choice stays open if the phone's offline page appears.
    return this.openDialog({ message, okText, cancelText, title, ...options }, { staysOpenOffline: !cancelText })
      .result;
  }

  /** Like `open`, but returns the dialog: the caller can close a message that is no longer true. */
  openDialog(fields: ErrorModalFields, options?: DialogOptions): DialogHandle<void> {
    const label = fields.title || texts.error;
    return this.services.modals.open(() => ErrorModal, fields, { ...OPTIONS, label, ...options });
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
