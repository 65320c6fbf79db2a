/*
 * Shows the configured onboarding slides with a call-to-action button below them. Slides and
 * button text come from `config.mobileOnboarding`, and a slide's photo is looked up among the
 * bundled images before `getImageUrl` is asked for it. The button calls `close`, which lets
 * `openOnboarding` tell a finished onboarding from a dismissed one.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { getImageUrl } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { Slides } from '../../../shared/kit/Slides';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import './OnboardingDialog.css';
import { texts } from './texts';

/** Not inlined, so that only the phone app loads them. */
const photos = import.meta.glob<string>('../../../retailer/images/onboarding/*', {
  eager: true,
  query: '?no-inline',
  import: 'default',
});

/** Introduces the phone app to new shoppers. */
export const OnboardingDialog = observer(function OnboardingDialog({ close }: DialogProps) {
  const { config, lang } = useServices();
  const { click } = useAnalyticsProps();
  const section = useRef<HTMLElement>(null);
  // The empty dependency list moves the focus once, after mounting. The section can take it
  // because of its `tabIndex`; without that, `focus()` would have no effect.
  useEffect(() => section.current?.focus(), []);
  // For the photo `images/onboarding/a.jpg` the lookup key is
  // `../../../retailer/images/onboarding/a.jpg`, the form the glob's keys have. Titles serve as
  // React keys, so two slides must not share one.
  const { callToActionText, slides } = config.mobileOnboarding;
  const { carousel, carouselInstructionsHeroBanner } = texts.aria;
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: initial focus for keyboard and screen reader users
    <section ref={section} className="onboarding-slides" aria-label={carousel} tabIndex={0}>
      <VisuallyHidden>{lang.templateAsString(carouselInstructionsHeroBanner, { count: slides.length })}</VisuallyHidden>
      <Slides
        label={texts.welcome}
        slides={slides.map(({ description, photo, title }) => (
          <div key={title} className="onboarding-slide">
            <img src={photos[`../../../retailer/${photo}`] ?? getImageUrl(photo)} alt="" />
            <h2>{title}</h2>
            <p>{description}</p>
          </div>
        ))}
      />
      <Button size="large" fullWidth onClick={() => close()} {...click('onboarding call to action', 'click')}>
        {callToActionText}
      </Button>
    </section>
  );
});
