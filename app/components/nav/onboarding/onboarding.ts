/*
 * Decides whether a shopper gets the onboarding, opens it and remembers that it was seen. What is
 * stored is the effective date of the slides, so a later date in the configuration brings the
 * dialog back.
 */
import dayjs from 'dayjs';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { OnboardingDialog } from './OnboardingDialog';
import { texts } from './texts';

const KEY = 'dismissMobileOnboarding';

/** True for guests who have not seen the current slides. */
export async function shouldShowOnboarding({ auth, config, storage }: Services) {
  const { effectiveDate, slides } = config.mobileOnboarding;
  if (auth.user?.status !== 'trial' || !slides.length) return false;
  const seenDate = await storage.getItem<string>(KEY);
  // With an effective date of 2019-01-01, a stored 2018-12-31 gives true and a stored 2019-01-01
  // gives false. Without a stored date, the slides wait until their effective date has passed.
  return seenDate ? dayjs(seenDate).isBefore(effectiveDate) : dayjs().isAfter(effectiveDate);
}

export async function openOnboarding(services: Services) {
  const { analytics, config, modals, storage } = services;
  const isFinished = await succeeds(
    modals.open(
      () => OnboardingDialog,
      {},
      { size: 'full', backdrop: 'static', windowClass: 'onboarding', label: texts.welcome },
    ).result,
  );
  // Runs after a dismissal too. The repeated check skips the write if the shopper is no longer a
  // guest by now.
  if (await shouldShowOnboarding(services)) await storage.setItem(KEY, config.mobileOnboarding.effectiveDate);
  if (isFinished) analytics.logSegmentEvent('mobile.view_onboarding', { success: true });
}
