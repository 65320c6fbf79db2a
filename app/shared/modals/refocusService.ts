import type { Services } from '../../shell/services';
import { focusContent } from '../util/pageTools';

/** Restores the focus after a dialog is closed. */
export class RefocusService {
  /** Last clicked control. Safari doesn't focus clicked buttons. */
  refocusElement: HTMLElement | null = null;

  constructor(private readonly services: Services) {}

  start() {
    const storeTarget = ({ target }: Event) => {
      if (target instanceof Element) this.refocusElement = target.closest<HTMLElement>('a, button, input, [tabindex]');
    };
    document.addEventListener('click', storeTarget, true);
  }

  /**
   * Candidates for `restoreFocus`: the focused element and, because menus close after a selection, the control of its
   * menu.
   */
  get openers(): HTMLElement[] {
    const { activeElement, body } = document;
    const element =
      activeElement instanceof HTMLElement && activeElement !== body ? activeElement : this.refocusElement;
    if (!element) return [];
    const controls = document.querySelectorAll<HTMLElement>('[aria-expanded="true"][aria-controls]');
    const controlsElement = (control: HTMLElement) =>
      document.getElementById(control.getAttribute('aria-controls') ?? '')?.contains(element);
    return [element, ...[...controls].filter(controlsElement)];
  }

  /**
   * Focuses the first element that is still in the document, else the page content. Elements in the phone's slide-out
   * menu only count with `reopensMenu`, which opens the menu again.
   */
  restoreFocus(openers: HTMLElement[], reopensMenu = false) {
    const opener = openers.find((element) => element.isConnected && (reopensMenu || !element.closest('[inert]')));
    const { mobileNavService } = this.services;
    if (opener?.closest('#mobile-side-nav') && !mobileNavService.slideOutMenuIsVisible)
      mobileNavService.showSlideOutMenu(opener);
    if (opener) opener.focus({ preventScroll: true });
    else focusContent({ preventScroll: true });
  }
}
