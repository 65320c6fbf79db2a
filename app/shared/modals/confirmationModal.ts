import type { ComponentType } from 'react';
import type { Services } from '../../shell/services';
import { ConfirmationDialog } from './ConfirmationDialog';
import type { DialogProps } from './modals';
import { texts } from './texts';

interface ConfirmationModalOptions {
  title?: string;
  /** Markup; will be sanitized. */
  message?: string;
  /** Button labels. */
  confirm?: string;
  cancel?: string;
}

export type ConfirmationProps = ConfirmationModalOptions & DialogProps<boolean>;

export class ConfirmationModal {
  constructor(private readonly services: Services) {}

  /** Resolves to true if the shopper confirms, and to false in all other cases. */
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
