import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { dateRangeLabel } from './dateRange';
import './FlyerPreview.css';
import { type FlyerData, FlyerPreviewService } from './flyerPreviewService';
import { texts } from './texts';

interface FlyerPreviewProps {
  /** Contains the URLs of the PDFs. */
  flyerData?: FlyerData;
  /** Token of the previewed ad. Without it the current ad is shown. */
  previewToken?: string | null;
}

/** Shows the dates of the weekly ad, and opens a dialog to select another week. Hidden if there is no preview. */
export const FlyerPreview = observer(function FlyerPreview({ flyerData, previewToken }: FlyerPreviewProps) {
  const { config, get, lang, modals } = useServices();
  const flyerPreviewService = get(FlyerPreviewService);
  if (!flyerData || !flyerPreviewService.hasPreviewFlyers(flyerData)) return null;
  const { current, previews } = flyerData;
  const viewed = previewToken ? previews.find(({ preview_token }) => preview_token === previewToken) : current;

  const open = () =>
    modals.open(
      () => import('./FlyerPreviewModal').then((code) => code.FlyerPreviewModal),
      { currentFlyer: current, previewFlyers: previews, previewToken },
      {
        label: lang.templateAsString(texts.chooseAWeeklyAd, { weeklyAd: texts.weeklyAd }),
        windowClass: 'flyer-preview-modal',
      },
    );

  return (
    <div className="flyer-preview">
      <span>{texts.dealsBetween}</span>
      <Button id="flyer-preview-modal-trigger" variant="link" iconAfter="icon-chevron-down" onClick={open}>
        {viewed ? dateRangeLabel(viewed, config.flyerPreviewOverlapDays) : texts.weeklyAd}
      </Button>
    </div>
  );
});
