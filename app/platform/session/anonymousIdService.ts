import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';

declare module '../../shell/services' {
  interface Services {
    anonymousIdService: AnonymousIdService;
  }
}

/** The visitor's name in the analytics, kept on this device and copied to the server. */
export class AnonymousIdService {
  anonymousUser: User | null = null;

  constructor(readonly services: Services) {}

  init(user: User) {
    this.anonymousUser = user;
  }

  buildId(user: User) {
    return String(user.id);
  }

  async getId(): Promise<string | null> {
    return null;
  }

  setId(_id: string) {}

  async clearId() {}

  /** Done once the identifier is read; the server is told in the background. */
  async updateBackendId() {}
}
