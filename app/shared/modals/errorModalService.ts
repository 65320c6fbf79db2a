import type { ReactNode } from 'react';
import type { Services } from '../../shell/services';
import type { OpenWindow, WindowContent, WindowProps } from './modals';

declare module '../../shell/services' {
  interface Services {
    errorModalService: ErrorModalService;
  }
}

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

const OPTIONS = { keyboard: true, backdrop: 'static', windowClass: 'no-scroll', hasItsTexts: true } as const;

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
  ): OpenWindow<void>;
  open(
    message: string,
    okText?: ReactNode,
    cancelText?: ReactNode,
    title?: string,
    returnInstance = false,
    meta: ErrorModalMeta = {},
    extra: Partial<ErrorModalFields> = {},
  ) {
    const { lang, modals } = this.services;
    const opened = modals.open(
      () => import('./windowCode').then((code) => code.ErrorModal),
      { message, okText, cancelText, title, meta, ...extra },
      { ...OPTIONS, label: title || lang.values.error },
    );
    return returnInstance ? opened : opened.result;
  }

  /** A window of the caller's own that behaves like an error window. */
  openCustom<Props extends object>(content: WindowContent<Props>, props: Omit<Props, keyof WindowProps>) {
    return this.services.modals.open(content, props, { keyboard: true, backdrop: 'static' });
  }
}
