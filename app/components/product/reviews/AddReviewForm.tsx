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
  /** Without one only the stars show. */
  draft?: Draft;
  isSending: boolean;
  /** Called with the stars that were pressed, if any. */
  open: (rating?: number) => void;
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
  const { config, utilService } = useServices();
  const { termsOfUseUrl } = config.userReviews;
  const words = texts.userReviews;
  return (
    <form
      noValidate
      onSubmit={(event) => {
        event.preventDefault();
        if (!isSending) submit();
      }}
    >
      <div className="kit-field">
        <span className="kit-field-label">
          {words.enterStarRating}
          <span className="kit-field-required" aria-hidden="true">
            {' *'}
          </span>{' '}
          <HelpTip label={words.enterStarRating}>
            <RatingGuide />
          </HelpTip>
        </span>
        <div id="rating" className="add-review-stars">
          <RatingInput value={draft?.rating} onChange={open} legend={words.enterStarRating} disabled={isSending} />
          {!draft && (
            <Button size="small" variant="outline" onClick={() => open()}>
              {words.addReview}
            </Button>
          )}
        </div>
      </div>
      {draft && (
        <>
          <TextField
            id="title"
            label={words.reviewTitle}
            maxLength={200}
            value={draft.title ?? ''}
            onChange={({ target }) => change({ title: target.value })}
          />
          <TextArea
            id="message"
            label={words.reviewMessage}
            maxLength={2000}
            rows={5}
            value={draft.message ?? ''}
            onChange={({ target }) => change({ message: target.value })}
          />
          <div className="add-review-buttons">
            {/* It takes a press all the same, and says what is missing. */}
            <Button type="submit" aria-disabled={!draft.rating} loading={isSending}>
              {words.submitReview}
            </Button>
            <Button variant="link" disabled={isSending} onClick={cancel}>
              {words.cancel}
            </Button>
            {termsOfUseUrl && (
              <Button variant="link" onClick={() => utilService.openExtLink(termsOfUseUrl)}>
                {words.termsAndConditions}
              </Button>
            )}
          </div>
        </>
      )}
    </form>
  );
});

/** What the stars mean. */
const RatingGuide = observer(function RatingGuide() {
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
