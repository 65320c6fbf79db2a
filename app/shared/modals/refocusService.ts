import type { Services } from '../../shell/services';
import { focusContent } from '../util/pageTools';

/** Gives the focus back to what opened a window. */
export class RefocusService {
  /** What was pressed last: Safari gives a pressed button no focus. */
  refocusElement: HTMLElement | null = null;

  constructor(private readonly services: Services) {}

  start() {
    const remember = ({ target }: Event) => {
      if (target instanceof Element) this.refocusElement = target.closest<HTMLElement>('a, button, input, [tabindex]');
    };
    document.addEventListener('click', remember, true);
  }

  /** The element that opens a window now and, as a menu closes after a choice, the control that opened its menu. */
  get openers(): HTMLElement[] {
    const { activeElement, body } = document;
    const element =
      activeElement instanceof HTMLElement && activeElement !== body ? activeElement : this.refocusElement;
    if (!element) return [];
    const controls = document.querySelectorAll<HTMLElement>('[aria-expanded="true"][aria-controls]');
    const holds = (control: HTMLElement) =>
      document.getElementById(control.getAttribute('aria-controls') ?? '')?.contains(element);
    return [element, ...[...controls].filter(holds)];
  }

  /**
   * Focuses the first of the elements that is still in the page, else the content of the page. One in the phone's
   * slide-out menu can only be focused when that is shown again.
   */
  restoreFocus(openers: HTMLElement[], showMenuAgain = false) {
    const opener = openers.find((element) => element.isConnected && (showMenuAgain || !element.closest('[inert]')));
    const { mobileNavService } = this.services;
    if (opener?.closest('#mobile-side-nav') && !mobileNavService.slideOutMenuIsVisible)
      mobileNavService.showSlideOutMenu(opener);
    if (opener) opener.focus({ preventScroll: true });
    else focusContent({ preventScroll: true });
  }
}
