declare module '../../../shell/services' {
  interface Services {
    gigyaService: GigyaService;
  }
}

/** The hosted identity service. This build signs shoppers in elsewhere. */
export class GigyaService {
  async syncLogin(): Promise<void> {}
}
