import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { Services } from '../../../shell/services';

/** The slide-out menu. While it shows, it keeps the focus itself. */
export class MobileNavService {
  slideOutMenuIsVisible = false;
  /** What takes the focus in the menu, if it isn't the first control. */
  focusOn: HTMLElement | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  start() {
    const { appEventBus, kovraCommService, router } = this.services;
    appEventBus.on('toggle-slideout-menu', () => this.toggleSlideOutMenu());
    // Host pages may open and close it.
    kovraCommService.listen(EventType.TOGGLEMOBILESIDENAV, ({ data }) => {
      const { showMobileSideNav } = data.payload ?? {};
      if (showMobileSideNav !== undefined) this.setSlideOutMenu(showMobileSideNav);
    });
    router.transitionService.onStart({}, (transition) => {
      // A change of filters stays on the page; before the first page there is no menu.
      if (transition.from().name && !transition.dynamic()) this.hideSlideOutMenu();
    });
  }

  showSlideOutMenu(focusOn?: HTMLElement) {
    this.focusOn = focusOn;
    this.slideOutMenuIsVisible = true;
  }

  /** The focus goes back to the button that opens the menu, where there is one. */
  hideSlideOutMenu() {
    if (!this.slideOutMenuIsVisible) return;
    this.slideOutMenuIsVisible = false;
    // The open menu holds the focus until the next turn. A window or a page that comes meanwhile keeps it.
    setTimeout(() => {
      const { activeElement, body } = document;
      const isTaken = activeElement !== body && !activeElement?.closest('#mobile-side-nav');
      if (!this.slideOutMenuIsVisible && !this.services.modals.dialogs.length && !isTaken)
        document.querySelector<HTMLElement>('button.menu-toggle')?.focus({ preventScroll: true });
    });
  }

  setSlideOutMenu(isVisible: boolean) {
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
