/*
 * Shows the onboarding dialog and swaps its body according to `onboarding.step`. The step
 * components change that step themselves or call `onEnd` to close the dialog, while the close
 * button in the header dismisses it with the current step as the reason. After a change of step,
 * effects take care of the label, focus and scroll position.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { keepFocus } from '../../../shared/forms/FormButtons';
import { getImageUrl } from '../../../shared/images/assets';
import { DialogBody, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { Forgot, Login } from './LoginSteps';
import type { Onboarding } from './onboarding';
import './OnboardingDialog.css';
import { Intro, Register } from './RegisterSteps';
import { ThankYou } from './ThankYou';
import { texts } from './texts';

/**
 * The step modules import it with `import type`, which is erased, so they and this module form no
 * import cycle at run time.
 */
export interface OnboardingStepProps {
  onboarding: Onboarding;
  /** Closes the dialog. */
  onEnd: () => void;
}

/**
 * A new step needs an entry here; without one, `Step` would be undefined and React would throw.
 */
const STEP_COMPONENTS = { intro: Intro, register: Register, thankyou: ThankYou, login: Login, forgot: Forgot };

/** Leads a guest step by step into the loyalty program. */
export const OnboardingDialog = observer(function OnboardingDialog(props: DialogProps & { onboarding: Onboarding }) {
  const { close, dismiss, onboarding } = props;
  const { step } = onboarding;
  const body = useRef<HTMLDivElement>(null);
  const { forgotPassword, login, register } = texts;
  const label = { register, login, forgot: forgotPassword, intro: undefined, thankyou: undefined }[step];
  // The labelled element is outside this component, so it is looked up in the DOM. `intro` and
  // `thankyou` have no label and leave the attribute unchanged.
  useEffect(() => {
    if (label) body.current?.closest('[role="dialog"]')?.setAttribute('aria-label', label);
  }, [label]);
  // If the new step has already taken the focus, for example with a field that focuses itself, it
  // stays there.
  useEffect(() => {
    // Each step starts at its top, for keyboard users too.
    if (step && !body.current?.contains(document.activeElement)) body.current?.focus();
    body.current?.closest('.modal')?.scrollTo?.(0, 0);
  }, [step]);
  const Step = STEP_COMPONENTS[step];
  return (
    <>
      <DialogHeader onClose={() => dismiss(step)}>
        <img src={getImageUrl('images/header-logo.svg')} alt={texts.aria.brandLogo} height="28" />
      </DialogHeader>
      <DialogBody>
        <div ref={body} className="onboarding" tabIndex={-1} {...keepFocus}>
          <Step onboarding={onboarding} onEnd={() => close()} />
        </div>
      </DialogBody>
    </>
  );
});
