/*
 * Turns an offer's progress data and its clipped state into a labelled bar. `createProgressView`
 * supplies the class, fill and label, and the label is both shown as text and inserted into the
 * bar's accessible name.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ProgressBar } from '../../../shared/kit/Progress';
import { plainText } from '../../../shared/markup/plainText';
import { useServices } from '../../../shell/services';
import type { OfferData } from '../offersService';
import { createProgressView } from './offerProgress';
import { texts } from './texts';
import './OfferProgressBar.css';

interface OfferProgressBarProps {
  /**
   * May be undefined, for instance while `observeData` has no offer yet; the bar is still
   * rendered, as not clipped.
   */
  offerProgressData?: OfferData;
  openOfferDetailsModal?: () => void;
}

/** Progress of the cart towards an offer. Clickable with `openOfferDetailsModal`. */
export const OfferProgressBar = observer(function OfferProgressBar(props: OfferProgressBarProps) {
  const { offerProgressData: data, openOfferDetailsModal } = props;
  const { lang, offersService } = useServices();
  const { click } = useAnalyticsProps();
  // Asks the service instead of reading `data.clipped`, because its clipped states change as soon
  // as a coupon is clicked and revert on failure. The observer then renders again even if the
  // parent passes the same data.
  const isClipped = Boolean(data && offersService.isClipped(data.offer));
  const { className, fill, label } = createProgressView(data, isClipped, lang);
  return (
    <div className={`offer-progress ${className}`} {...click('progress bar offer link', 'click')}>
      <ProgressBar value={fill} label={lang.templateAsString(texts.aria.offerProgress, { label })} />
      <span>{label}</span>
      {openOfferDetailsModal && (
        <button
          type="button"
          aria-label={lang.templateAsString(texts.aria.goToOffer, { name: plainText(data?.offer.name) })}
          onClick={openOfferDetailsModal}
        />
      )}
    </div>
  );
});
