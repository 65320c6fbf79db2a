declare module '../../../shell/services' {
  interface Services {
    contextSelectorButtonService: ContextSelectorButtonService;
  }
}

/** Leads from the buttons of the header to the fitting stage of the shopping selector. */
export class ContextSelectorButtonService {
  triageSelectorButtonClicks(_button: 'icon' | 'context' | 'store' | 'reservation') {}
}
