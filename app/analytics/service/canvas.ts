import type { ActionLink } from '../../shared/records/common';
import type { Services } from '../../shell/services';
import { postActionLink, postPageView } from './userEventsApi';

interface TrackedContent {
  _links?: { impression?: ActionLink; interaction?: ActionLink };
}

/** Tells the storefront's server which of its content was seen and pressed. Nobody waits for its answer. */
export class Canvas {
  constructor(private readonly services: Services) {}

  logInteraction({ _links }: TrackedContent) {
    this.send(_links?.interaction);
  }

  logImpression({ _links }: TrackedContent) {
    this.send(_links?.impression);
  }

  logPageView(page: string) {
    return postPageView(this.services, page);
  }

  private send(link?: ActionLink) {
    if (link) postActionLink(this.services, link).catch(() => {});
  }
}
