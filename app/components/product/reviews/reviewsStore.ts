import { makeAutoObservable } from 'mobx';
import { readApiError } from '../../../platform/http/apiFailure';
import { getErrorText } from '../../../shared/forms/errorText';
import type { NewReview, ReviewSort, UserReviews } from '../../../shared/records/review';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import { type ReviewSubject, UserReviewsApi } from './reviewsApi';
import { texts } from './texts';

export type Draft = Partial<Pick<NewReview, 'rating' | 'title' | 'message'>>;

const LOGINS = { products: LOGIN_CONTEXTS.PRODUCT_USER_REVIEW, recipes: LOGIN_CONTEXTS.RECIPE_USER_REVIEW };

/** Storage key of the review that a guest started before the login. */
const DRAFT_KEY = 'begunReview';

/** The reviews of a product or recipe that were fetched so far, and the shopper's own rating. */
export class ReviewsStore {
  /** Changes before the reviews are fetched in this order. */
  sort: ReviewSort;
  private sortOfReviews: ReviewSort;
  userReviews: UserReviews | undefined = undefined;
  isLoading = false;
  /** Error message of the last request, or an empty string. */
  failure = '';
  /** `null` while it is being fetched, `undefined` if the shopper has not rated yet. */
  ownRating: number | undefined | null = null;
  private readonly api: UserReviewsApi;
  /** Responses to older requests are ignored. */
  private latestRequestId = 0;

  constructor(
    private readonly services: Services,
    private readonly subject: ReviewSubject,
    private readonly perPage: number,
  ) {
    this.sort = services.config.userReviews.defaultSort;
    this.sortOfReviews = this.sort;
    this.api = new UserReviewsApi(services, subject);
    makeAutoObservable<this, 'latestRequestId'>(this, { latestRequestId: false }, { deep: false });
  }

  start() {
    this.loadFirst();
    void this.fetchOwnRating();
  }

  /** Fetches the first page. */
  loadFirst() {
    void this.load(0);
  }

  sortBy(sort: ReviewSort) {
    this.sort = sort;
    this.log('store.sort_user_reviews', { sort: sort.sort, order: sort.order });
    this.loadFirst();
  }

  /** Fetches the next page, or the same page again after a failure. */
  loadMore() {
    const offset = this.userReviews?.reviews.length ?? 0;
    this.log('store.view_more_user_reviews', {
      review_count: this.userReviews?.total_reviews,
      per_page: this.perPage,
      offset,
    });
    void this.load(offset);
  }

  logShowAll() {
    this.log('store.view_all_user_reviews', { review_count: this.userReviews?.total_reviews });
  }

  /** Stores the guest's rating first, because the login may leave the page. */
  requestLogin(rating?: number) {
    const { legacyStorage, registrationService } = this.services;
    legacyStorage.setItem(DRAFT_KEY, { about: this.subjectKey, rating });
    const loginContext = LOGINS[this.subject.reviewType];
    registrationService.open('login', { loginContext }).catch(() => this.clearDraft());
  }

  /** Returns the review of this subject that was started before the login. */
  restoreDraft(): Draft | undefined {
    const { auth, legacyStorage } = this.services;
    const storedDraft = legacyStorage.getItem<{ about: string; rating?: number }>(DRAFT_KEY);
    return storedDraft?.about === this.subjectKey && auth.user?.status !== 'trial'
      ? { rating: storedDraft.rating }
      : undefined;
  }

  clearDraft() {
    this.services.legacyStorage.removeItem(DRAFT_KEY);
  }

  /** Stored with the draft. */
  private get subjectKey() {
    return `${this.subject.reviewType} ${this.subject.entityId}`;
  }

  /** Rejects with an error whose message is shown to the shopper. */
  async submit(review: NewReview) {
    const { submitError } = texts.userReviews;
    const reply = await this.api.post(review).catch((failure) => {
      throw new Error(readApiError(failure).message || submitError);
    });
    if (!reply?.success) throw new Error(reply?.message || submitError);
    this.clearDraft();
    this.setOwnRating(review.rating);
  }

  private async load(offset: number) {
    const requestId = ++this.latestRequestId;
    this.isLoading = true;
    this.failure = '';
    try {
      const reply = await this.api.get({ ...this.sort, limit: this.perPage, offset });
      if (requestId === this.latestRequestId) this.handleResponse(reply, offset);
    } catch (failure) {
      if (requestId === this.latestRequestId) this.handleFailure(getErrorText(failure));
    }
  }

  private handleResponse(reply: UserReviews, offset: number) {
    this.userReviews =
      offset && this.userReviews
        ? { ...this.userReviews, reviews: [...this.userReviews.reviews, ...reply.reviews] }
        : reply;
    this.sortOfReviews = this.sort;
    this.isLoading = false;
  }

  private handleFailure(message: string) {
    this.failure = message;
    this.sort = this.sortOfReviews;
    this.isLoading = false;
  }

  private async fetchOwnRating() {
    const review = await this.api.getUser(this.services.auth.user?.id).catch(() => undefined);
    this.setOwnRating(review?.rating);
  }

  private setOwnRating(rating?: number) {
    this.ownRating = rating;
  }

  private log(event: string, fields: object) {
    const { entityId: id, entityExtId: ext_id, reviewType: review_type } = this.subject;
    this.services.analytics.logSegmentEvent(event, { id, ext_id, review_type, ...fields });
  }
}
