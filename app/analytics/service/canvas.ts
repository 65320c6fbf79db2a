/*
 * Passes content and page events to the request functions of `userEventsApi`, choosing the link
 * that fits the event.
 */
import type { ActionLink } from '../../shared/records/common';
import type { Services } from '../../shell/services';
import { postActionLink, postPageView } from './userEventsApi';

interface TrackedContent {
  _links?: { impression?: ActionLink; interaction?: ActionLink };
}

/** Sends impressions and clicks of content to the storefront's server. Ignores errors. */
export class Canvas {
  constructor(private readonly services: Services) {}

  logInteraction({ _links }: TrackedContent) {
    this.send(_links?.interaction);
  }

  logImpression({ _links }: TrackedContent) {
    this.send(_links?.impression);
  }

  logPageView(page: string) {
    // Returns the request's promise, so its outcome reaches the caller.
    return postPageView(this.services, page);
  }

  private send(link?: ActionLink) {
    // Content without the link sends nothing; a failed request is dropped here.
    if (link) postActionLink(this.services, link).catch(() => {});
  }
}
