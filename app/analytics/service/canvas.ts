import { hrefPath } from '../../platform/http/path';
import type { ActionLink } from '../../shared/records/common';
import type { Services } from '../../shell/services';

interface Logged {
  _links?: { impression?: ActionLink; interaction?: ActionLink };
}

/** Tells the storefront's server which of its content was seen and pressed. Nobody waits for its answer. */
export class Canvas {
  constructor(private readonly services: Services) {}

  logInteraction({ _links }: Logged) {
    this.send(_links?.interaction);
  }

  logImpression({ _links }: Logged) {
    this.send(_links?.impression);
  }

  logPageView(page: string) {
    return this.services.rest<unknown>('POST', ['user_events', page], { body: {} });
  }

  private send(link?: ActionLink) {
    if (!link) return;
    const query = Object.fromEntries(new URLSearchParams(link.href.split('?')[1]));
    this.services.rest('POST', hrefPath(link.href), { query, body: link.data }).catch(() => {});
  }
}
