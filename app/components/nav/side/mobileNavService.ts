import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { Services } from '../../../shell/services';

/** Opens and closes the slide-out menu. */
export class MobileNavService {
  slideOutMenuIsVisible = false;
  /** Element that gets the initial focus, instead of the first control. */
  focusOn: HTMLElement | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  start() {
    const { kovraCommService, router } = this.services;
    // Sent by host pages.
    kovraCommService.listen(EventType.TOGGLEMOBILESIDENAV, ({ data }) => {
      const { showMobileSideNav } = data.payload ?? {};
      if (showMobileSideNav !== undefined) this.setSlideOutMenu(showMobileSideNav);
    });
    router.transitionService.onStart({}, (transition) => {
      // Ignore dynamic transitions, which only change filters, and the initial one.
      if (transition.from().name && !transition.dynamic()) this.hideSlideOutMenu();
    });
  }

  showSlideOutMenu(focusOn?: HTMLElement) {
    this.focusOn = focusOn;
    this.slideOutMenuIsVisible = true;
  }

  /** Returns the focus to the menu button, if there is one. */
  hideSlideOutMenu() {
    if (!this.slideOutMenuIsVisible) return;
    this.slideOutMenuIsVisible = false;
    // The focus trap is released in the next task. Don't take the focus from a dialog or page that has just opened.
    setTimeout(() => {
      const { activeElement, body } = document;
      const isFocusElsewhere = activeElement !== body && !activeElement?.closest('#mobile-side-nav');
      if (!this.slideOutMenuIsVisible && !this.services.modals.dialogs.length && !isFocusElsewhere)
        document.querySelector<HTMLElement>('button.menu-toggle')?.focus({ preventScroll: true });
    });
  }

  private setSlideOutMenu(isVisible: boolean) {
    if (isVisible) this.showSlideOutMenu();
    else this.hideSlideOutMenu();
  }

  toggleSlideOutMenu() {
    this.setSlideOutMenu(!this.slideOutMenuIsVisible);
  }

  handleEscKeyDown({ key }: Pick<KeyboardEvent, 'key'>) {
    if (key === 'Escape' && this.slideOutMenuIsVisible) this.hideSlideOutMenu();
  }
}
