import type { ComponentType } from 'react';
import type { Services } from '../../shell/services';
import { ConfirmationDialog } from './ConfirmationDialog';
import type { DialogProps } from './modals';
import { texts } from './texts';

interface ConfirmationModalOptions {
  title?: string;
  /** Markup: it is cleaned before it shows. */
  message?: string;
  /** Text of the confirm button. */
  confirm?: string;
  cancel?: string;
}

export type ConfirmationProps = ConfirmationModalOptions & DialogProps<boolean>;

/** Asks the shopper yes or no. */
export class ConfirmationModal {
  constructor(private readonly services: Services) {}

  /** False as well when the window is closed by something else than its buttons. */
  open(options: ConfirmationModalOptions = {}, template?: ComponentType<ConfirmationProps>): Promise<boolean> {
    const { modals } = this.services;
    const { result } = modals.open(() => template ?? ConfirmationDialog, options, {
      keyboard: false,
      backdrop: 'static',
      label: options.title || texts.warning,
    });
    return result.catch(() => false);
  }
}
