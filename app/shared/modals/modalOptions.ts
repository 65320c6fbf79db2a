import { makeAutoObservable } from 'mobx';

export interface ModalOptions {
  showCloseButton: boolean;
  showBackButton: boolean;
  showTimeslotSelectLaterLink: boolean;
}

const DEFAULTS: ModalOptions = { showCloseButton: true, showBackButton: true, showTimeslotSelectLaterLink: true };

/** Which controls the headers of the shopping context's windows show. Whoever changes it resets it when done. */
export class ModalOptionsService {
  options = DEFAULTS;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  setOptions(changed: Partial<ModalOptions>) {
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
