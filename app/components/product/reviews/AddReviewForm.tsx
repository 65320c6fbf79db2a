/*
 * Draws the review form from a draft and callbacks that the parent supplies, and keeps no state of
 * its own. Without a draft it offers the stars and an add button, which both call `open`. Once the
 * parent passes a draft, the text fields appear and report their edits through `change`, next to
 * buttons to submit or cancel. `RatingGuide` fills the help tip beside the stars.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { HelpTip } from '../../../shared/kit/HelpTip';
import { Rating, RatingInput } from '../../../shared/kit/Rating';
import { TextArea } from '../../../shared/kit/TextArea';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import type { Draft } from './reviewsStore';
import { texts } from './texts';

interface AddReviewFormProps {
  /** Without a draft only the stars are shown. */
  draft?: Draft;
  /**
   * Locks the stars and the cancel button, and makes the form ignore further submits.
   */
  isSending: boolean;
  /** Called with the selected rating, if any. */
  open: (rating?: number) => void;
  /**
   * Receives just the edited field, such as `{ title: 'Good' }`. The parent merges it into the
   * draft, so a field sent as `undefined` would erase its earlier value.
   */
  change: (changed: Draft) => void;
  cancel: () => void;
  submit: () => void;
}

export const AddReviewForm = observer(function AddReviewForm({
  draft,
  isSending,
  open,
  change,
  cancel,
  submit,
}: AddReviewFormProps) {
  const { config, mobileService, utilService } = useServices();
  const { termsOfUseUrl } = config.userReviews;
  const reviewTexts = texts.userReviews;
  // The stars call `open` instead of `change`, so that even the first pick passes the parent's
  // login check. Later picks take the same path and keep the title and message, because `open`
  // merges the rating into the draft.
  return (
    <form
      noValidate
      onSubmit={(event) => {
        // Keeps the browser from sending the form itself and loading a new page.
        event.preventDefault();
        // Enter in the title field can submit the form too, so the check for a running request
        // belongs here and not just on the button.
        if (isSending) return;
        // Called even without a rating, because the parent then sets the validation message.
        submit();
        // `draft` is still the value of this render, the same one that `submit` checked. Without a
        // rating the focus moves to the first star input, where the missing answer can be given.
        if (!draft?.rating) event.currentTarget.querySelector<HTMLElement>('[type="radio"]')?.focus();
      }}
    >
      <div className="kit-field">
        <span className="kit-field-label">
          {reviewTexts.enterStarRating}
          <span className="kit-field-required" aria-hidden="true">
            {' *'}
          </span>{' '}
          <HelpTip label={reviewTexts.enterStarRating}>
            <RatingGuide />
          </HelpTip>
        </span>
        <div id="rating" className="add-review-stars">
          <RatingInput
            value={draft?.rating}
            onChange={open}
            legend={reviewTexts.enterStarRating}
            disabled={isSending}
          />
          {!draft && (
            <Button size="small" variant="outline" onClick={() => open()}>
              {reviewTexts.addReview}
            </Button>
          )}
        </div>
      </div>
      {draft && (
        <>
          <TextField
            id="title"
            // Only after "Add Review": a selected star keeps the focus. On iOS the keyboard would cover the form.
            autoFocus={!draft.rating && !mobileService.isIOS()}
            label={reviewTexts.reviewTitle}
            maxLength={200}
            value={draft.title ?? ''}
            onChange={({ target }) => change({ title: target.value })}
          />
          <TextArea
            id="message"
            label={reviewTexts.reviewMessage}
            maxLength={2000}
            rows={5}
            value={draft.message ?? ''}
            onChange={({ target }) => change({ message: target.value })}
          />
          <div className="add-review-buttons">
            {/* Only `aria-disabled`: a click shows what is missing. */}
            <Button type="submit" aria-disabled={!draft.rating} loading={isSending}>
              {reviewTexts.submitReview}
            </Button>
            <Button variant="link" disabled={isSending} onClick={cancel}>
              {reviewTexts.cancel}
            </Button>
            {termsOfUseUrl && (
              <Button variant="link" onClick={() => utilService.openExtLink(termsOfUseUrl)}>
                {reviewTexts.termsAndConditions}
              </Button>
            )}
          </div>
        </>
      )}
    </form>
  );
});

/** Explains the meaning of each rating. */
const RatingGuide = observer(function RatingGuide() {
  // Splits off the introduction, so that the remaining keys are star numbers: the key `'5'`
  // becomes a rating of 5. Any other text added to `ratingGuide` has to be split off here as well,
  // or it would be listed with a rating of `NaN`. Such integer keys are listed in ascending order,
  // whatever their order in the texts.
  const { about, ...notes } = texts.userReviews.ratingGuide;
  return (
    <>
      <p className="rating-guide-about">{about}</p>
      <ul className="rating-guide">
        {Object.entries(notes).map(([stars, note]) => (
          <li key={stars}>
            <Rating rating={Number(stars)} iconSize={15} /> {note}
          </li>
        ))}
      </ul>
    </>
  );
});
