import type { ComponentType } from 'react';
import { fetchOnAction } from '../../shell/parts';
import type { Services } from '../../shell/services';
import type { WindowProps } from './modals';

declare module '../../shell/services' {
  interface Services {
    confirmationModal: ConfirmationModal;
  }
}

interface ConfirmationModalOptions {
  title?: string;
  /** Markup: it is cleaned before it shows. */
  message?: string;
  /** Text of the confirm button. */
  confirm?: string;
  cancel?: string;
}

export type ConfirmationProps = ConfirmationModalOptions & WindowProps<boolean>;

/** Asks the shopper yes or no. */
export class ConfirmationModal {
  constructor(private readonly services: Services) {}

  start() {
    fetchOnAction(this.services, () => import('./ConfirmationWindow'));
  }

  /** False as well when the window is closed by something else than its buttons. */
  open(options: ConfirmationModalOptions = {}, template?: ComponentType<ConfirmationProps>): Promise<boolean> {
    const { lang, modals } = this.services;
    const { result } = modals.open(
      template ?? (() => import('./ConfirmationWindow').then((code) => code.ConfirmationWindow)),
      options,
      { keyboard: false, backdrop: 'static', label: options.title || lang.values.warning, hasItsTexts: !template },
    );
    return result.catch(() => false);
  }
}
