/*
 * Keeps one shared set of visibility flags that observers can follow. Changes last until `reset`,
 * whoever made them.
 */
import { makeAutoObservable } from 'mobx';

export interface ModalOptions {
  showCloseButton: boolean;
  showBackButton: boolean;
  showTimeslotSelectLaterLink: boolean;
}

const DEFAULTS: ModalOptions = { showCloseButton: true, showBackButton: true, showTimeslotSelectLaterLink: true };

/** Visible header controls of the shopping context dialogs. Reset the options after changing them. */
export class ModalOptionsService {
  /**
   * Only the reference is observed (`deep: false`). Changing a property in place would go
   * unnoticed and alter `DEFAULTS` too.
   */
  options = DEFAULTS;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  setOptions(changed: Partial<ModalOptions>) {
    // Builds on the current values: hiding the back button and then the close button in two calls
    // leaves both hidden.
    this.options = { ...this.options, ...changed };
    return this;
  }

  reset() {
    this.options = DEFAULTS;
    return this;
  }

  isBackButtonVisible() {
    return this.options.showBackButton;
  }

  isCloseButtonVisible() {
    return this.options.showCloseButton;
  }

  isTimeslotSelectLaterLinkVisible() {
    return this.options.showTimeslotSelectLaterLink;
  }
}
