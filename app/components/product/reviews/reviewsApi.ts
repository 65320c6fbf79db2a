/*
 * Turns the subject's ids into paths and parameters for three requests: a page of reviews, a new
 * review, and the shopper's own review. Each method checks the ids through `getSkuQuery` before it
 * sends anything, and since the methods are async, a missing id rejects the promise instead of
 * throwing at the caller.
 */
import type { Id } from '../../../shared/records/common';
import type { NewReview, ReviewSort, UserReviews } from '../../../shared/records/review';
import type { Services } from '../../../shell/services';
import { getDeviceFingerprint } from './fingerprint';

type ReviewType = 'products' | 'recipes';

/** The reviewed product or recipe. */
export interface ReviewSubject {
  reviewType: ReviewType;
  entityId?: Id;
  /** Id in the retailer's system. */
  entityExtId?: Id;
}

/**
 * `offset` counts reviews, not pages: with a `limit` of 5, the third page has offset 10.
 */
interface ReviewsQuery extends ReviewSort {
  limit: number;
  offset: number;
}

/** Reviews of one product or recipe. All requests are quiet, because the reviews section shows errors itself. */
export class UserReviewsApi {
  constructor(
    private readonly services: Services,
    private readonly subject: ReviewSubject,
  ) {}

  async get(page: ReviewsQuery): Promise<UserReviews> {
    const query = { ...page, ...this.getSkuQuery('id and/or ext_id not provided') };
    const path = this.getPath();
    const reply = await this.services.http.request<{ user_reviews: UserReviews }>('GET', path, {
      query,
      needs: 'user_reviews',
      quiet: true,
    });
    return reply.user_reviews;
  }

  /**
   * The ids are checked first, because the fingerprint can take seconds. If it rejects, nothing is
   * sent.
   */
  async post(review: NewReview) {
    const { analytics, http } = this.services;
    const query = this.getSkuQuery('id, ext_id and/or body not provided');
    const fingerprint = await getDeviceFingerprint(this.services);
    const reply = await http.request<{ success?: boolean; message?: string }>('POST', this.getPath('create'), {
      query,
      body: { ...review, fingerprint },
      needs: 'nothing',
      quiet: true,
    });
    const { entityId: id, entityExtId: ext_id, reviewType: review_type } = this.subject;
    // Logged only after the server confirms. Other replies are returned as they are, and the
    // caller must check `success`.
    if (reply?.success) analytics.logSegmentEvent('store.add_user_review', { id, ext_id, review_type, ...review });
    return reply;
  }

  /** Returns the shopper's own review, or `undefined`. */
  async getUser(user_ext_id?: Id) {
    const message = 'id, sku, and user_ext_id is required.';
    // Guests without an id end here, before any request.
    if (user_ext_id == null) throw new Error(message);
    const reply = await this.services.http.request<{ user_review?: { rating?: number } }>('GET', this.getPath('user'), {
      query: { user_ext_id, ...this.getSkuQuery(message) },
      quiet: true,
    });
    return reply.user_review;
  }

  /**
   * Product 701 with `create` gives `store_products`, 701, `review`, `create`. The empty default
   * only satisfies the types, since `getSkuQuery` throws for a missing id.
   */
  private getPath(...rest: string[]) {
    const { reviewType, entityId = '' } = this.subject;
    return [reviewType === 'recipes' ? 'recipes' : 'store_products', entityId, 'review', ...rest];
  }

  /** Returns the `sku` parameter, which only products need. Throws if an id is missing. */
  private getSkuQuery(errorMessage: string) {
    const { reviewType, entityId, entityExtId } = this.subject;
    // Recipes need both ids too, although their query stays empty.
    if (entityId == null || entityExtId == null) throw new Error(errorMessage);
    return reviewType === 'recipes' ? {} : { sku: entityExtId };
  }
}
