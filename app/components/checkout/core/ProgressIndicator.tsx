/*
 * Draws the checkout segments as an ordered list and marks how far the shopper has got. Progress
 * isn't stored here: it follows from the position of `currentSegment` in `segments`, so the order
 * of that array decides what counts as complete.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { FontIcon } from '../../../shared/kit/Icon';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import type { ProgressSegment } from './checkoutVisit';
import './ProgressIndicator.css';
import { texts } from './texts';

interface ProgressIndicatorProps {
  segments: readonly ProgressSegment[];
  /** Id of a segment. */
  currentSegment: string;
}

/** Progress bar of the old checkout. Completed segments are links, except on phones. */
export const ProgressIndicator = observer(function ProgressIndicator({
  segments,
  currentSegment,
}: ProgressIndicatorProps) {
  const { mobileService } = useServices();
  const { click } = useAnalyticsProps();
  const { complete, incomplete, inProgress } = texts.checkoutProgress.steps;
  // An id that isn't in the list gives -1, and then no segment is complete or current.
  const currentSegmentIndex = segments.findIndex(({ id }) => id === currentSegment);
  return (
    <ol className="progress-indicator">
      {segments.map(({ id, label, sref }, index) => {
        // With five segments and the third one current (index 2), indexes 0 and 1 show a
        // checkmark, and the rest show the numbers 3, 4 and 5.
        const isComplete = index < currentSegmentIndex;
        const isCurrent = index === currentSegmentIndex;
        const content = (
          <>
            <VisuallyHidden>{isComplete ? complete : isCurrent ? inProgress : incomplete}</VisuallyHidden>
            <span className="progress-number">{isComplete ? <FontIcon className="icon-checkmark" /> : index + 1}</span>
            <span>{label}</span>
          </>
        );
        // A completed segment without `sref` stays plain text too.
        const isLink = isComplete && sref && !mobileService.isMobile;
        // `undefined` leaves `data-complete` off the element, whereas React would write `false` as
        // the text "false".
        return (
          <li
            key={id}
            data-complete={isComplete || undefined}
            aria-current={isCurrent ? 'step' : undefined}
            aria-label={`${label} Segment`}
            {...click('progress bar segment', 'click', undefined, index)}
          >
            {isLink ? (
              <StateLink id={`progress-${id}`} to={sref}>
                {content}
              </StateLink>
            ) : (
              <span id={`progress-${id}`}>{content}</span>
            )}
          </li>
        );
      })}
    </ol>
  );
});
