/*
 * Offers the current weekly ad and the previews as one set of radio buttons, each with a link to
 * its PDF or web page. The choice stays in local state until the apply button is pressed.
 * `openSelectedFlyer` then hands the token to `FlyerPreviewService` and reloads the flyer page.
 * Closing the dialog discards the choice.
 */
import { observer } from 'mobx-react-lite';
import { useId, useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { Radio } from '../../../shared/kit/Checkbox';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { dateRangeLabel } from './dateRange';
import { type Flyer, FlyerPreviewService, GA_FLYER_CLICK } from './flyerPreviewService';
import { texts } from './texts';

interface FlyerPreviewModalProps extends DialogProps {
  currentFlyer: Flyer | null;
  previewFlyers: Flyer[];
  previewToken?: string | null;
}

/**
 * Stands for the current ad in the radio state. It is turned into `null` before it reaches the
 * service, which must not take it for a token.
 */
const CURRENT = 'current';

/** Lets the shopper select the current weekly ad or a preview. */
export const FlyerPreviewModal = observer(function FlyerPreviewModal({
  currentFlyer,
  previewFlyers,
  previewToken,
  dismiss,
}: FlyerPreviewModalProps) {
  const services = useServices();
  const { config, lang, mobileService, router } = services;
  const flyerPreviewService = services.get(FlyerPreviewService);
  // A missing or `null` token selects the current ad.
  const [selectedPreviewToken, select] = useState(previewToken || CURRENT);
  const analytics = useAnalyticsProps();
  // One name for both sections, so the browser treats all the radio buttons as a single group.
  const group = useId();

  function handleClose() {
    services.analytics.logEvent('weekly ad preview modal close button', 'click');
    dismiss();
  }

  function openSelectedFlyer() {
    const token = selectedPreviewToken === CURRENT ? null : selectedPreviewToken;
    // An unchanged choice just closes the dialog. The service gives `undefined` when no preview is
    // selected, so without `?? null` confirming the current ad would compare `null` with
    // `undefined` and reload the page needlessly.
    if (token === (flyerPreviewService.getPreviewToken() ?? null)) return dismiss();
    // Has to precede the navigation, so that the reloaded page finds the new token.
    flyerPreviewService.setPreviewToken(token);
    // `reload` is needed because the shopper may already be in this state. Both parameters are
    // cleared, or a URL that asks for the first preview would go on asking for it.
    void router.stateService.go('main.shop.flyer', { page: null, show_first_preview: null }, { reload: true });
  }

  const renderChoice = (flyer: Flyer, token: string) => (
    <div key={token} className="flyer-choice">
      <Radio
        name={group}
        labelText={dateRangeLabel(flyer, config.flyerPreviewOverlapDays)}
        checked={token === selectedPreviewToken}
        onChange={() => select(token)}
      />
      <PdfLink flyer={flyer} isPreview={token !== CURRENT} />
    </div>
  );

  return (
    <>
      <DialogHeader onClose={handleClose}>
        {mobileService.isMobile
          ? texts.weeklyAd
          : lang.templateAsString(texts.chooseAWeeklyAd, { weeklyAd: texts.weeklyAd })}
      </DialogHeader>
      <DialogBody>
        {currentFlyer && (
          <section>
            <h2>{texts.flyerPreviewLiveHeader}</h2>
            {renderChoice(currentFlyer, CURRENT)}
          </section>
        )}
        <section>
          <h2>{texts.flyerPreviewUpcomingHeader}</h2>
          {!config.hideFlyerPreviewMessage && <p>{texts.flyerPreviewMessage}</p>}
          {previewFlyers.map((flyer) => renderChoice(flyer, flyer.preview_token ?? ''))}
        </section>
      </DialogBody>
      <DialogButtons>
        <Button
          fullWidth={mobileService.isMobile}
          {...analytics.click('weekly ad preview modal apply button', 'click')}
          onClick={openSelectedFlyer}
        >
          {lang.templateAsString(texts.chooseWeeklyAd, { weeklyAd: texts.weeklyAd })}
        </Button>
      </DialogButtons>
    </>
  );
});

const PdfLink = observer(function PdfLink({ flyer, isPreview }: { flyer: Flyer; isPreview: boolean }) {
  const { config } = useServices();
  const analytics = useAnalyticsProps();
  const { url, weeklyAdPath } = config.dotComModule;
  // A configured page takes precedence over the ad's own PDF and opens in the same tab. With the
  // path `/ad`, a preview links to `url` plus `/ad?preview`. Without a path, the PDF opens in a
  // new tab, and without a PDF either there is no link.
  const page = weeklyAdPath && `${url}${weeklyAdPath}${isPreview ? '?preview' : ''}`;
  if (!page && !flyer.pdfHref) return null;
  return (
    <a
      href={page || flyer.pdfHref}
      target={page ? undefined : '_blank'}
      rel="noopener"
      {...analytics.click(isPreview ? 'preview weekly flyer PDF' : GA_FLYER_CLICK, 'click')}
    >
      {texts.downloadPdf}
    </a>
  );
});
