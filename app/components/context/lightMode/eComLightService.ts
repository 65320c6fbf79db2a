import { makeAutoObservable } from 'mobx';

declare module '../../../shell/services' {
  interface Services {
    eComLightService: EComLightService;
  }
}

/** The reduced shop for catering. This build has none. */
export class EComLightService {
  inEComLightMode = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  setMode(_isOn: boolean) {}
  enableEComLight() {}
  isForbiddenState(_name: string, _params?: Record<string, unknown>) {
    return false;
  }
}
