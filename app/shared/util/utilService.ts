import { focusWithin, getFocusableElements, trapFocusOn } from './focusTrap';

declare module '../../shell/services' {
  interface Services {
    utilService: UtilService;
  }
}

export class UtilService {
  readonly trapFocusOn = trapFocusOn;
  readonly getFocusableElements = getFocusableElements;
  readonly focusWithin = focusWithin;
}
