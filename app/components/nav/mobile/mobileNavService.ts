import { makeAutoObservable } from 'mobx';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    mobileNavService: MobileNavService;
  }
}

/** The slide-out menu. While it shows, it keeps the focus itself. */
export class MobileNavService {
  slideOutMenuIsVisible = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  start() {
    const { appEventBus, router } = this.services;
    appEventBus.on('toggle-slideout-menu', () => this.toggleSlideOutMenu());
    router.transitionService.onStart({}, (transition) => {
      // Filters and the like change within their page.
      if (!transition.dynamic()) this.hideSlideOutMenu();
    });
  }

  showSlideOutMenu() {
    this.slideOutMenuIsVisible = true;
  }

  /** The focus goes back to the button that opens the menu, where there is one. */
  hideSlideOutMenu() {
    this.slideOutMenuIsVisible = false;
    // By the next turn the menu has let the focus go.
    setTimeout(() => document.querySelector<HTMLElement>('button.menu-toggle')?.focus({ preventScroll: true }));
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
