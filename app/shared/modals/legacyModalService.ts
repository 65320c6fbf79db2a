/*
 * Dismisses the rendered dialogs, newest first; persistent ones stay open.
 */
import type { Services } from '../../shell/services';

export class LegacyModalService {
  constructor(private readonly services: Services) {}

  closeOpenModals() {
    this.services.modals.dismissAll();
  }
}
