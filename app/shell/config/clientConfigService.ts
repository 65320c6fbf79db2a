declare module '../services' {
  interface Services {
    clientConfigService: ClientConfigService;
  }
}

/** Brings the configuration up to date with what the server says. */
export class ClientConfigService {
  async getConfig(): Promise<void> {}
}
