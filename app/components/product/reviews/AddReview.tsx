/*
 * Shows the shopper's own rating or the form to add one, and holds the draft, the sending state
 * and the error text. Stars and the add button go through `open`, which either asks for a login or
 * updates the draft. Edits are merged into the draft, and `submit` checks it before handing it to
 * the store. The store's `ownRating` then decides which view is shown.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Rating } from '../../../shared/kit/Rating';
import { useServices } from '../../../shell/services';
import { AddReviewForm } from './AddReviewForm';
import { loadFingerprint } from './fingerprint';
import type { Draft, ReviewsStore } from './reviewsStore';
import { texts } from './texts';

/** The shopper's own rating, or the form to add one. */
export const AddReview = observer(function AddReview({ store }: { store: ReviewsStore }) {
  const services = useServices();
  const { addressList, auth, config, lang } = services;
  const { submitSuccess, validationError, yourRating } = texts.userReviews;
  /** `undefined` while the form is closed. */
  const [draft, setDraft] = useState<Draft | undefined>(() => store.restoreDraft());
  // A failure goes back to `idle`, so that the shopper can try again. Nothing resets `sent`, so
  // the success message stays until unmount.
  const [state, setState] = useState<'idle' | 'sending' | 'sent'>('idle');
  const [problem, setProblem] = useState('');

  const isOpen = Boolean(draft);
  // Depends on the boolean and not on the draft: each keystroke replaces the draft object and
  // would otherwise run the effect again.
  useEffect(() => {
    if (isOpen) loadFingerprint(services);
  }, [isOpen, services]);

  // Without an argument it keeps the star already chosen. Guests and users with the status `trial`
  // are sent to the login with their rating, and the local draft stays as it was.
  function open(rating = draft?.rating) {
    const { id, status } = auth.user ?? {};
    if (id === undefined || status === 'trial') store.requestLogin(rating);
    else setDraft({ ...draft, rating });
  }

  // A new mount starts from `store.restoreDraft()`, so the store's draft is cleared along with the
  // local one.
  function cancel() {
    store.clearDraft();
    setDraft(undefined);
    setProblem('');
  }

  async function submit() {
    const { rating, title = '', message = '' } = draft ?? {};
    const { id: user_ext_id } = auth.user ?? {};
    // Title and message are optional: a draft of `{ rating: 4 }` passes and is sent with two empty
    // strings, while a text without a rating stops here.
    if (!rating || user_ext_id === undefined) return setProblem(validationError);
    setProblem('');
    setState('sending');
    const username = auth.getUserFullName();
    const location = addressList.getAddressRegionString(addressList.getDefault());
    try {
      await store.submit({ rating, title, message, username, user_ext_id, location });
      setState('sent');
    } catch (failure) {
      // The message is shown to the shopper as it is, so `store.submit` should reject with an
      // `Error` that has readable text. The draft is kept for another attempt.
      setProblem((failure as Error).message);
      setState('idle');
    }
  }

  // Stays below the hooks, which must run in the same order on every render. `null` means that the
  // rating is still awaited; other falsy values lead to the form.
  if (store.ownRating === null) return <LoadingDots />;
  return (
    <div className="add-review">
      {state === 'sent' && (
        <Alert type="success" live>
          {lang.templateAsString(submitSuccess, { time: config.reviewPremoderationTime })}
        </Alert>
      )}
      {problem && (
        <Alert type="error" live>
          {problem}
        </Alert>
      )}
      {store.ownRating ? (
        <div className="own-rating">
          <span className="kit-field-label">{yourRating}</span>
          <Rating rating={store.ownRating} iconSize={36} />
        </div>
      ) : (
        <AddReviewForm
          {...{ draft, open, cancel }}
          isSending={state === 'sending'}
          change={(changed) => setDraft({ ...draft, ...changed })}
          submit={() => void submit()}
        />
      )}
    </div>
  );
});
