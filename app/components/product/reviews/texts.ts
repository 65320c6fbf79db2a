/*
 * Holds the wording of the reviews section, including the error messages that the store and the
 * fingerprint code throw. The shop's general texts are passed along as the parent.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

/**
 * Names in double braces are filled in when a text is shown: `pagedReviewsCount` with 1, 5 and 24
 * gives "1-5 of 24 Reviews". Keep the placeholders and the `_plural` suffix when rewording. The
 * keys 1 to 5 of `ratingGuide` match the star ratings.
 */
export const texts = defineTexts(
  {
    userReviews: {
      addReview: 'Add Review',
      cancel: 'Cancel',
      enterStarRating: 'Enter Star Rating',
      fingerprintMissing: 'Device fingerprint could not be found.',
      heading: 'Reviews',
      highestRated: 'Sort By Highest Rated',
      lowestRated: 'Sort by the Lowest Rated',
      moreReviews: '{{count}} more review',
      moreReviews_plural: '{{count}} more reviews',
      mostRecent: 'Sort By Most Recent',
      noResults: 'No reviews for this product yet.',
      pagedReviewsCount: '{{start}}-{{end}} of {{total}} Reviews',
      ratingGuide: {
        about:
          'Adding a rating or review is a great way for us to hear from you. Please also leave us a comment under your rating',
        1: "Wouldn't try it again",
        2: 'Not my favourite',
        3: 'It was ok',
        4: 'Pretty good',
        5: 'Would buy this again',
      },
      reviewMessage: 'Tell Us What You Thought',
      reviewTitle: 'Review Title',
      showAll: 'See all reviews',
      sort: 'Sort',
      submitError: 'Error adding review',
      submitReview: 'Submit Review',
      submitSuccess: 'Thank you for rating! Please note reviews may take up to {{time}} before they are published.',
      termsAndConditions: 'Terms & Conditions',
      validationError: 'Please complete all required fields',
      yourRating: 'Your Rating',
    },
  },
  parentTexts,
);
